using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery of mission 18: the second ship lists from the beginning, and a ship that gives up raises a tablecloth as a white flag.</summary>
public sealed class Mission18Film : MissionFilm
{
    public const int Mission = 18;

    /// <summary>Row of the ship "Perch" in the table, and the angles at which it lists.</summary>
    const int Perch = 2;

    static readonly Vector3 listing = new(1.2f, 0f, -6f);

    /// <summary>Height of the flag in metres above the foot of the funnel.</summary>
    const float Mast = 13f;

    /// <summary>Shines a little, as thin cloth does, so that it is also white from its shady side.</summary>
    static readonly Finish linen = Finish.Lamp(0.92f, 0.91f, 0.88f, 0.35f);

    SceneObject? tablecloth;

    protected override void OnUpdate()
    {
        foreach (UnitWrap unit in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            if (unit.unitAction.specificType != UnitSpecificType.WarShip || unit.Object.GetBelow<Remains>()?.Object is not { } hull)
                continue;
            if (unit.unitAction.grade == Perch)
                hull.LocalRotation = Space.Euler(listing);
            if (unit.unitAction.isParalysis && tablecloth is null)
                tablecloth = Raise(hull);
        }
    }

    static SceneObject Raise(SceneObject hull)
    {
        SceneObject cloth = Kit.Once("tablecloth", static () => Kit.Make("Tablecloth", 1f, static m =>
        {
            m.In(linen).Box(0, Mast, -5.5f, 0.12f, 3.2f, 5.5f);
            m.Pillar(0, -6f, 0, Mast + 10f, 0.22f);
        })).Place(hull);
        cloth.LocalPosition = hull.Find("Funnel")?.LocalPosition ?? new Vector3(0f, 20f, 0f);
        return cloth;
    }
}
