namespace Saltwing.Battle;

/// <summary>A field of mines in the sea; whoever flies low over it sets all of them off.</summary>
public sealed class LandmineUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.LandMine)
    {
        Row = static grade => LandmineAttrMgr.GetInst().tableData.Find(grade), Footing = Footing.Sea,
        Size = new(10, 7, 10), Centre = new(0, 2, 0),
    };

    const int Mines = 16, Splashes = 6;
    const float FieldHalf = 500f, SplashHalf = 300f, SplashInterval = 0.2f, TooHigh = 100f;

    readonly Collider[] near = new Collider[64];

    Configs.LandmineAttrData row = null!;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = LandmineAttrMgr.GetInst().GetLandmineAttr(value);
        SetHp(row.hp);
        // without looks there is one box, and nothing to scatter
        for (int i = 1; i < Mines && Object.Children.Count > 0; i++)
            Object.Children[0].Copy(Object).Position = Object.Position + Somewhere(FieldHalf);
    }

    public override void Step()
    {
        int count = World.Collision.Overlap(Object.Position, row.triggerRadius, Layers.Blast, near);
        bool hit = false;
        for (int i = 0; i < count; i++)
        {
            SceneObject other = near[i].Object;
            if (other == Object || other.Position.Y >= TooHigh || other.GetAbove<UnitWrap>() is not { } unit
                || !(Utils.IsHostile(Object.Tag, other.Tag) || Utils.IsHostile(Object.Tag, other.Root.Tag)))
                continue;
            unit.Damage("", row.damage, DamageSource.Bomb, false);
            hit = true;
        }
        if (hit)
            MyDestroy();
    }

    protected override void Leave()
    {
        BurstMgr.inst.M_TerrainExplosion(Object.Position + Middle);
        Run(Splash());
    }

    IEnumerator<Wait> Splash()
    {
        for (int i = 0; i < Splashes; i++)
        {
            BurstMgr.inst.M_WaterExplosion(Object.Position + Somewhere(SplashHalf));
            yield return SplashInterval;
        }
        Object.Destroy();
    }

    Vector3 Somewhere(float half) => new(World.Chance.Range(-half, half), 0f, World.Chance.Range(-half, half));
}
