namespace Saltwing.Battle;

/// <summary>A place to be captured. Its HP are the seconds that the player has to stay above it.</summary>
public sealed class StrongholdUnitAction : SiteBehaviour
{
    /// <summary>The ring of walls and the keep in its middle. The walls are low, so that a player who has to stay above them can fly low.</summary>
    public static readonly (Vector3 Size, Vector3 Centre)[] Walls = [(new(92, 15, 92), new(0, 6.5f, 0)), (new(28, 28, 28), new(0, 14, 0))];

    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.Stronghold)
    {
        Row = static grade => StrongholdAttrMgr.Instance.tableData.Find(grade), Footing = Footing.Land, LockRule = Locks.Hidden,
        Body = static () => SiteBody.Build(nameof(UnitSpecificType.Stronghold), Walls, (new(34, 23.1f, 35.3f), new(34, 23.1f, 42.8f))),
    };

    Configs.StrongholdAttrData row = null!;
    bool isOccupied;

    public float ZoneRadius => row.zoneDiameter * 0.5f;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = StrongholdAttrMgr.Instance.GetStrongholdAttr(value);
        SetHp(row.holdHp);
    }

    /// <summary>Ignores all damage except removal by a script, because the place cannot be captured by shooting at it or by crashing into it.</summary>
    public override void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        if (source == DamageSource.Clear)
            base.Damage(attacker, amount, source, fromPlayer);
    }

    public bool IsInZone(Vector3 player, Vector3 place)
    {
        var way = new Vector2(player.X - place.X, player.Z - place.Z);
        return way.Length() < ZoneRadius && player.Y - place.Y <= row.zoneHeight;
    }

    public override void Step()
    {
        SceneObject? player = FightUnitsInfo.Instance.Player;
        // places of the player's own camp cannot be captured
        if (player.Exists() && camp != FightUnitsInfo.Instance.camp)
            SetApplyDamage(player);
    }

    void SetApplyDamage(SceneObject player)
    {
        if (IsInZone(player.Position, Object.Position))
        {
            isOccupied = true;
            base.Damage("", Clock.Delta, DamageSource.Unknown, fromPlayer: false);
            Messenger.BroadcastEvent(Constant.OCCUPY_PROGRESS, (1f - HpPercent()) * 100f);
        }
        else if (isOccupied)
        {
            isOccupied = false;
            Messenger.BroadcastEvent(Constant.OCCUPY_PROGRESS, 0f);
        }
    }

    protected override void DestroySelf()
    {
        BurstMgr.Instance.M_TerrainExplosion(Object.Position + Middle);
        if (isOccupied)
            Messenger.BroadcastEvent(Constant.OCCUPY_PROGRESS, 0f);
    }
}
