using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>We sit in our place again after the line was broken.</summary>
public readonly record struct RoomReturned;

/// <summary>A battle between people. It makes nothing and decides nothing: it says that we are ready, and the room does the rest.</summary>
public sealed class ModelCtl_Pvp : FightModelBase
{
    public static readonly MissionKind Kind = new(GameModes.Map_Pvp, 1);

    /// <summary>Robots turn back before the edge.</summary>
    const float AiMargin = 2000f;

    public override void InitMode()
    {
        base.InitMode();
        RoomServiceRoomData.Instance.ClearRoomData();
        RoomServiceStrongHold.ClearStrongholds();
        BattleRules.Now = new RoomRules();
        Object.Add<RoomMissiles>();
        string land = ((int)terrain).ToString(CultureInfo.InvariantCulture);
        if (PvpMapParamMgr.Instance.GetMapParam(land) is { centre: [var x, var y, var z], halfExtents: [var halfX, var halfZ] } map)
        {
            TerrainFlyRange.SetPlayerFlyRange(new Vector3(x, y, z), new Vector2(halfX, halfZ), 0f, map.maxHeight);
            TerrainFlyRange.SetAIFlyRange(new Vector3(x, y, z), new Vector2(halfX - AiMargin, halfZ - AiMargin), map.maxHeight);
        }
        PlayerConfigure own = Fight.Show?.Pilot() ?? FightUnitsInfo.Instance.Pilot;
        FightUnitsInfo.Instance.Pilot = own;
        this.Listen<RoomReturned>(_ => Return());
        Ready(own);
    }

    /// <summary>We know nothing of what has happened meanwhile: the room tells all of it again.</summary>
    void Return()
    {
        SceneObject[] known =
        [
            .. NetView.All.Select(static view => view.Object),
            .. RoomServiceStrongHold.holdDic.Values.Where(static hold => hold.Exists()).Select(static hold => hold.Object),
        ];
        foreach (SceneObject thing in known)
        {
            thing.Get<UnitWrap>()?.unitAction.BroadcastUnitDeath();
            thing.Destroy();
        }
        RoomServiceStrongHold.ClearStrongholds();
        Ready(FightUnitsInfo.Instance.Pilot);
    }

    static void Ready(PlayerConfigure own)
    {
        RoomCustomEvent.SendCustomEvent(new ReadyToFight
        {
            userId = UnitsCreator.LocalUser, actorNumber = RoomCustomEvent.Client?.ActorNumber ?? 0, nickName = own.NickName, camp = (int)own.Camp,
        });
    }

    protected override void OnStarted() => InitMode();

    protected override void OnRelease() => BattleRules.Now = new BattleRules();
}
