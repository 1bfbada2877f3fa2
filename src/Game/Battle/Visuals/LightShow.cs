namespace Saltwing.Game;

/// <summary>The beams of searchlights: red once they are suspicious.</summary>
public sealed class LightShow : Component
{
    static readonly Colour calm = new(0.34f, 0.30f, 0.20f), alarmed = new(0.60f, 0.12f, 0.07f);

    readonly List<(LightHouseCheck Light, Beam Beam)> lights = [];

    protected override void OnCreated() => this.Listen<LightLit>(lit =>
        lights.Add((lit.Light, lit.Light.Object.Add(new Beam { Length = LightHouseCheck.Reach, Width = LightHouseCheck.Width / 4f, Colour = calm }))));

    protected override void OnUpdate()
    {
        foreach (var (light, beam) in lights)
            beam.Colour = light.isDoubleSpeed ? alarmed : calm;
    }
}
