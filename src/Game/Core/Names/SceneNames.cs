namespace Saltwing.Game;

/// <summary>The scenes beside the terrains of <see cref="TerrainNames"/>.</summary>
public static class SceneNames
{
    public const string Start = "StartScene";
    public const string Init = "InitScene";
    public const string ReLogin = "ReLoginScene";
    public const string Main = "MainScene";
    public const string Hangar = "Hangarage_02"; // beside Main
    public const string Transition = "MainToFightTranstional";
    public const string Fight = "FighterScene"; // beside Transition
}
