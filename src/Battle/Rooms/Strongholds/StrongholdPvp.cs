using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>A stronghold in a battle between players. It arrives, fires and is destroyed on the room's command. All players see its HP.</summary>
public sealed class StrongholdPvp : UnitBehaviour, ServerThirdPartyItf
{
    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.StrongholdPvp);

    /// <summary>Point from which all strongholds move to their places.</summary>
    static readonly Vector3 gate = new(0f, 50f, 0f);

    Vector3 velocity, moveTarget;
    float moveTimeLeft;
    bool moveFinished = true;
    Action? arrival;

    /// <summary>Whether the building explodes when the stronghold is destroyed. Otherwise its walls remain.</summary>
    public bool needDestoryBuilding { get; set; } = true;

    public Dictionary<int, StrongholdMissile> missiles { get; } = [];
    public Dictionary<int, StrongholdGun> guns { get; } = [];

    /// <summary>Part that turns with the firing weapon, or null if there is none.</summary>
    public FollowTargetRot? baseBuilding { get; set; }

    public int gameInstanceId { get; set; }

    public int GetGameId() => gameInstanceId;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        unitProperty = new UnitAttribute();
        base.Init(camp, unitType, specificType, configId, userId);
    }

    public override float Speed() => 0f;

    public override string GetMarkerName() => unitAlias;

    /// <param name="milliseconds">0 puts it in place at once</param>
    public void SetMovePath(Vector3 target, int milliseconds, Action arrived)
    {
        (moveTarget, arrival, moveTimeLeft) = (target, arrived, milliseconds * 0.001f);
        moveFinished = false;
        if (moveTimeLeft <= 0f)
        {
            EndMoveByServer();
            return;
        }
        Object.Position = gate;
        velocity = (target - gate) / moveTimeLeft;
    }

    public void EndMoveByServer()
    {
        if (moveFinished)
            return;
        moveFinished = true;
        Object.Position = moveTarget;
        arrival?.Invoke();
    }

    public override void MyDestroy()
    {
        base.MyDestroy();
        foreach (StrongholdWeapon weapon in (IEnumerable<StrongholdWeapon>)[.. missiles.Values, .. guns.Values])
            Blow(weapon.Object);
        if (needDestoryBuilding)
            Blow(Object);
        else
            Object.Layer = FightConst.LAYER_TERRAIN;
    }

    protected override void OnUpdate()
    {
        if (moveFinished)
            return;
        if (moveTimeLeft <= 0f)
        {
            EndMoveByServer();
            return;
        }
        Object.Position += velocity * Clock.Delta;
        moveTimeLeft -= Clock.Delta;
    }

    static void Blow(SceneObject part)
    {
        BurstMgr.Instance.M_E_Long(part.Position);
        Messenger.Tell(new Heard(SoundKey.StrongholdWeaponDeath, part.Position));
        part.Destroy();
    }
}
