namespace Saltwing.Game;

/// <summary>Names of the scenes, except those of the terrains in <see cref="TerrainNames"/>.</summary>
public static class SceneNames
{
    public const string Start = "StartScene";
    public const string Init = "InitScene";
    public const string ReLogin = "ReLoginScene";
    public const string Main = "MainScene";
    public const string Hangar = "Hangarage_02"; // loaded in addition to Main
    public const string Transition = "MainToFightTranstional";
    public const string Fight = "FighterScene"; // loaded in addition to Transition
}
