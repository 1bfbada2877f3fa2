namespace Saltwing.Battle;

/// <summary>A minefield in the sea. A plane that flies low over it sets off all mines.</summary>
public sealed class LandmineUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.LandMine)
    {
        Row = static grade => LandmineAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Sea,
        Body = Field,
    };

    /// <summary>Name of the nodes of the single mines. They share the HP of the field, and all are destroyed together.</summary>
    public const string Mine = "Mine";

    const int Mines = 16, Splashes = 6;

    /// <summary>Scale of the mines. They are larger than real ones, because they have to be seen from a plane.</summary>
    const float Size = 1.8f;

    const float FieldHalf = 500f, SplashHalf = 300f, SplashInterval = 0.2f, TooHigh = 100f;

    readonly Collider[] near = new Collider[64];
    readonly HashSet<UnitWrap> struck = [];

    Configs.LandmineAttrData row = null!;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = LandmineAttrMgr.Instance.GetLandmineAttr(value);
        SetHp(row.hp);
        bool middle = true;
        foreach (SceneObject mine in Object.Children)
        {
            if (mine.Name != Mine)
                continue;
            mine.Position = Object.Position + (middle ? Vector3.Zero : Somewhere(FieldHalf));
            middle = false;
        }
    }

    static SceneObject Field()
    {
        SceneObject field = SiteBody.Build("LandMine", []);
        for (int i = 0; i < Mines; i++)
            new SceneObject(Mine, field)
            {
                Layer = FightConst.LAYER_UNIT, LocalScale = new Vector3(Size),
            }.Add(new Collider { Size = new(10, 7, 10), Centre = new(0, 2, 0) });
        return field;
    }

    public override void Step()
    {
        int count = World.Collision.Overlap(Object.Position, row.triggerRadius, Layers.Blast, near);
        for (int i = 0; i < count; i++)
        {
            SceneObject other = near[i].Object;
            if (other == Object || other.Position.Y >= TooHigh || other.GetAbove<UnitWrap>() is not { } unit
                || !Utils.IsHostile(Object.Tag, other))
                continue;
            // the hull of a ship has several colliders
            if (struck.Add(unit))
                unit.Damage("", row.damage, DamageSource.Bomb, fromPlayer: false);
        }
        if (struck.Count > 0)
            MyDestroy();
    }

    protected override float StandsFor => 1f;

    protected override void DestroySelf()
    {
        base.DestroySelf();
        Run(OnDestroyMaterial());
    }

    /// <summary>Shows the explosions of the field, one after the other.</summary>
    IEnumerator<Wait> OnDestroyMaterial()
    {
        for (int i = 0; i < Splashes; i++)
        {
            BurstMgr.Instance.M_WaterExplosion(Object.Position + Somewhere(SplashHalf));
            yield return SplashInterval;
        }
    }

    Vector3 Somewhere(float half) => new(World.Chance.Range(-half, half), 0f, World.Chance.Range(-half, half));
}
