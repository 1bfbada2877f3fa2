using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>Sent when this client has rejoined its room after a lost connection.</summary>
public readonly record struct RoomReturned;

/// <summary>A battle between players. It only reports that this client is ready; the room server creates the units and decides the battle.</summary>
public sealed class ModelCtl_Pvp : FightModelBase
{
    public static readonly MissionKind Kind = new(GameModes.Map_Pvp, 1);

    /// <summary>Metres before the edge of the area at which robots turn back.</summary>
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

    /// <summary>Removes all known units and reports ready again. The room then sends its whole state, because this client does not know what has
    /// happened meanwhile.</summary>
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
}
