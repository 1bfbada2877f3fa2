/*
 * Answers events by adding beams and rings, and afterwards updates just the beams of searchlights.
 * Each LightLit hangs a beam on the light's object and stores the pair in lights, which OnUpdate
 * goes through to choose the colour and to drop lights that no longer exist. Columns over places
 * and rings around enemy strongholds are added once and left to themselves.
 */
namespace Saltwing.Game;

/// <summary>Light beams: of searchlights, which turn red when they have noticed the player, and over places that the player has to reach or to hold.</summary>
public sealed class LightShow : Component
{
    const float ColumnWidth = 60f;

    static readonly Colour wanted = new(0.10f, 0.30f, 0.55f);

    static readonly Colour calm = new(0.34f, 0.30f, 0.20f), alarmed = new(0.60f, 0.12f, 0.07f);

    readonly List<(LightHouseCheck Light, Beam Beam)> lights = [];

    protected override void OnAwake()
    {
        this.Listen<LightLit>(lit =>
            lights.Add((lit.Light, lit.Light.Object.Add(new Beam { Length = LightHouseCheck.Reach, Width = LightHouseCheck.Width / 2f, Colour = calm }))));
        this.Listen<PlaceLaid>(laid =>
        {
            var column = new SceneObject("Column", laid.Place);
            // Tips the column's forward axis upwards, so that the beam stands on the place.
            column.SetLocalPose(Vector3.Zero, Space.Euler(-90f, 0f, 0f));
            column.Add(new Beam { Length = PlacesToReach.Height, Width = ColumnWidth, Colour = wanted });
        });
        this.Listen(FightConst.UNIT_ADDED, static (unit, side) =>
        {
            if (side == PlayerType.Enemy && unit.unitAction is StrongholdUnitAction place)
                place.Object.Add(new HoldRing { Place = place });
        });
    }

    protected override void OnUpdate()
    {
        // Runs backwards, because RemoveAt moves later entries down and a forward loop would skip
        // one.
        for (int i = lights.Count - 1; i >= 0; i--)
        {
            var (light, beam) = lights[i];
            if (light.Exists())
            {
                beam.Colour = light.isDoubleSpeed ? alarmed : calm;
                continue;
            }
            lights.RemoveAt(i);
            // The light can vanish while its tower still stands; only then is there something to
            // darken.
            if (light.Owner.Exists())
                Darken(light.Owner);
        }
    }

    /// <summary>Puts out the lantern and the windows of a lighthouse.</summary>
    static void Darken(SceneObject tower)
    {
        var meshes = new List<MeshRenderer>();
        tower.Collect(meshes);
        foreach (MeshRenderer mesh in meshes)
            mesh.Material.Glow = 0f;
    }
}
