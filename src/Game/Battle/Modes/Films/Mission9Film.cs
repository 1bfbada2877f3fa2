using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>A ship that was forty years on land has run aground within four minutes. She leans on her sandbank until the tide comes.</summary>
public sealed class Mission9Film : MissionFilm
{
    public const int Mission = 9;

    /// <summary>How she lies: degrees, and metres too high.</summary>
    static readonly Vector3 leaning = new(-1.6f, 0f, 7f);

    const float Raised = 3.5f, TideSeconds = 9f;

    /// <summary>Half the length and width of the bank, how high it is, and how far the tide covers it.</summary>
    const float Length = 235f, Width = 118f, Height = 1.15f, Tide = 4f;

    static readonly Finish sand = Finish.Plain(0.60f, 0.56f, 0.45f, 0.95f);

    /// <summary>Where the sea breaks on it.</summary>
    static readonly Vector3 foam = new(0.86f, 0.90f, 0.90f);

    SceneObject? hull, bank;
    float tide;
    bool rising;

    protected override void OnAwake() => this.Listen<WaveBegan>(wave => rising |= wave.Wave == MapCtl_Stroy_9.HighTide);

    protected override void OnUpdate()
    {
        if (hull is null)
            Strand();
        if (!rising || tide >= 1f || !hull.Exists() || bank is null)
            return;
        tide = Smooth.Clamp01(tide + Clock.Delta / TideSeconds);
        bank.Position = bank.Position with { Y = -Tide * tide };
        Lean(1f - tide);
    }

    void Strand()
    {
        if (FightUnitsInfo.Instance.enemyUnitMangerList.Find(static unit => unit.unitAction.specificType == UnitSpecificType.Ship) is not { } ship)
            return;
        hull = ship.Object.GetBelow<Remains>()?.Object;
        if (!hull.Exists())
            return;
        Lean(1f);
        bank = Kit.Make("Sandbank", 1f, static m => m.In(sand).Patch(14, 64, Bank, static (_, _) => new Vector3(0f, -50f, 0f),
            static (u, v) => u is > 0.78f and < 0.95f
                ? foam
                : sand.Colour * (0.55f + 0.45f * Smooth.Clamp01(2.1f - u * 2.6f) + 0.14f * Noise.Random((int)(u * 14f), (int)(v * 64f), 2)))).Place();
        bank.SetPose(ship.Object.Position with { Y = 0f }, ship.Object.Rotation);
    }

    void Lean(float share)
    {
        hull!.LocalRotation = Space.Euler(leaning * share);
        hull.LocalPosition = Vector3.UnitY * (Raised * share);
    }

    /// <summary>Flat, with bays in its border, and steep only under water.</summary>
    static Vector3 Bank(float u, float v)
    {
        (float sin, float cos) = MathF.SinCos(v * MathF.Tau);
        float border = 0.8f + 0.20f * MathF.Sin(v * MathF.Tau * 3f + 1f) * MathF.Cos(v * MathF.Tau * 2f) + 0.07f * MathF.Sin(v * MathF.Tau * 7f) + 0.04f
            * MathF.Sin(v * MathF.Tau * 16f), away = u * border;
        return new Vector3(sin * Width * away + 14f * cos, Height * (1f - u * u * 1.35f), cos * Length * away);
    }
}
