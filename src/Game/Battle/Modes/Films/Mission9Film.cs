using Saltwing.Game.Effects;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery of mission 9: a ship that has run aground leans on a sandbank until the tide lifts it.</summary>
public sealed class Mission9Film : MissionFilm, ISpeckSource
{
    public const int Mission = 9;

    /// <summary>Angles of the grounded ship in degrees. It also lies <see cref="Raised"/> metres above its normal height.</summary>
    static readonly Vector3 leaning = new(-1.6f, 0f, 7f);

    const float Raised = 3.5f, TideSeconds = 9f;

    /// <summary>Half the length and width of the sandbank, its height, the share of its width where the water begins, and the metres that
    /// the tide rises.</summary>
    const float Length = 235f, Width = 118f, Height = 1.15f, Shore = 0.86f, Tide = 4f;

    /// <summary>Clouds of foam around the sandbank, the seconds that each is visible, their size, and the distance up to which they are drawn.</summary>
    const int Foam = 120;

    const float FoamSeconds = 5f, FoamSize = 10f, FoamReach = 2500f;

    static readonly Finish sand = Finish.Plain(0.66f, 0.58f, 0.44f, 0.95f) with { Strip = Masonry.Earth };

    static readonly Vector3 foam = new(0.93f, 0.96f, 1f);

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
        hull.Get<Waterline>()?.Enabled = true;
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
        var shape = new MeshBuilder { Storey = 12f };
        // the mesh needs enough faces for small bays and for dark wet sand
        shape.In(sand).Patch(32, 160, Bank, static (_, _) => new Vector3(0f, -50f, 0f), static (u, v) =>
        {
            Vector3 at = Bank(u, v);
            return sand.Colour * ((0.55f + 0.45f * Noise.Step(0.02f, 0.4f, at.Y)) * (0.8f + 0.4f * Noise.Layers(at.X / 9f, at.Z / 14f, 3, 2)));
        });
        bank = new Model("Sandbank") { Mesh = shape.Build(), Material = new Material("Sandbank") { Skin = Masonry.Skin } }.Place();
        bank.SetPose(ship.Object.Position with { Y = 0f }, ship.Object.Rotation);
        // the ship's own foam would lie on the sand
        hull.Get<Waterline>()?.Enabled = false;
    }

    void Lean(float share)
    {
        hull!.LocalRotation = Space.Euler(leaning * share);
        hull.LocalPosition = Vector3.UnitY * (Raised * share);
    }

    /// <summary>Adds surf around the sandbank, which also hides the edge between sand and water.</summary>
    public void Add(List<Speck> specks, Camera camera)
    {
        if (!bank.Exists() || tide >= 1f)
            return;
        float far = Vector3.Distance(bank.Position, camera.Object.Position);
        if (far > FoamReach || !camera.SeesLayer(Object.Layer) || !camera.Sees(bank.Position, Length))
            return;
        for (int i = 0; i < Foam; i++)
        {
            double turn = Clock.Time / FoamSeconds + Noise.Random(i, 0);
            int number = (int)turn;
            float part = (float)(turn - number);
            specks.Add(new Speck
            {
                Shape = SpeckShape.Flat,
                Position = bank.ToWorld(Bank(Shore + 0.05f * (1f - part), (i + Noise.Random(i, number, 1)) / Foam)),
                Size = FoamSize * (0.6f + 0.6f * Noise.Random(i, number, 2)) * (1f + 0.4f * part),
                Turn = Noise.Random(i, number, 3) * MathF.Tau,
                Colour = foam,
                Cover = 0.9f * (1f - tide) * MathF.Min(1f, part * 4f) * (1f - part) * Smooth.Clamp01(2f - 2f * far / FoamReach),
                Ball = (byte)(i + number),
                Age = 2f + part,
            });
        }
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);

    /// <summary>Shape of the sandbank: flat, with small bays at its border, and steep below the water.</summary>
    static Vector3 Bank(float u, float v)
    {
        (float sin, float cos) = MathF.SinCos(v * MathF.Tau);
        float border = 0.8f + 0.20f * MathF.Sin(v * MathF.Tau * 3f + 1f) * MathF.Cos(v * MathF.Tau * 2f) + 0.07f * MathF.Sin(v * MathF.Tau * 7f) + 0.04f
            * MathF.Sin(v * MathF.Tau * 16f), away = u * border;
        float x = sin * Width * away + 14f * cos, z = cos * Length * away;
        return new Vector3(x, Height * (1f - u * u / (Shore * Shore)) + 0.5f * (Noise.Layers(x / 16f, z / 24f, 3) - 0.5f), z);
    }
}
