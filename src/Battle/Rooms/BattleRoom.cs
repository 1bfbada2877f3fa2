using Saltwing.Rooms;

namespace Saltwing.Battle;

/// <summary>The connection to a room, from entering it until the end of the battle. Receives the room's events, sends the poses of the planes flown
/// on this machine, and synchronises the clocks.</summary>
public sealed class BattleRoom : Component
{
    const double SyncPause = 5;

    readonly List<PoseSample> poses = [];
    double nextSync, nextPoses;

    public RoomClient Client { get; private init; } = null!;

    public static BattleRoom Enter(IPlayerLine line)
    {
        var holder = new SceneObject("Room");
        holder.Keep();
        BattleRoom room = holder.Add(new BattleRoom { Client = new RoomClient(line) });
        RoomServiceCustomEvent.RegisterEventHandler(room.Client);
        room.Client.Moved = room.Follow;
        return room;
    }

    /// <summary>True once the clock is synchronised with the room. An answer of an earlier room does not count.</summary>
    public bool IsSynced => nextSync > 0 && RoomCustomEvent.GetServerTime() >= 0;

    public void Leave() => Object.Destroy();

    protected override void OnStarted() => Run(SynServerTimeCor());

    protected override void OnUpdate() => Client.Poll();

    IEnumerator<Wait> SynServerTimeCor()
    {
        while (true)
        {
            yield return Wait.Until(() => Client.IsSeated && !Client.IsLost && Clock.Wall >= nextSync);
            SynServerTime();
        }
    }

    void SynServerTime()
    {
        if (nextSync == 0)
            RoomCustomEvent.StartServerTimeSync();
        else
            RoomCustomEvent.SendServerTimeRequest();
        nextSync = Clock.Wall + SyncPause;
    }

    /// <summary>Sends the poses after everything has moved.</summary>
    protected override void OnLateUpdate()
    {
        double now = RoomCustomEvent.GetServerTime();
        if (now < nextPoses || now < 0)
            return;
        nextPoses = Math.Max(nextPoses, now - 1.0 / PoseSamples.Rate) + 1.0 / PoseSamples.Rate;
        poses.Clear();
        foreach (NetView view in NetView.All)
        {
            if (view.Get<MyRoomServicePlaneTransSync>() is not { FlownHere: true } sync)
                continue;
            sync.GetTransform(out Vector3 position, out Quaternion rotation);
            poses.Add(new(view.ViewId, position, rotation));
        }
        Client.Move(now, poses);
    }

    protected override void OnRelease()
    {
        Client.Dispose();
        if (RoomCustomEvent.Client == Client)
            RoomServiceCustomEvent.RegisterEventHandler(null);
    }

    void Follow(double time, IReadOnlyList<PoseSample> samples)
    {
        foreach (PoseSample sample in samples)
            NetView.Find(sample.View)?.Get<MyRoomServicePlaneTransSync>()?.Follow(time, sample.Position, sample.Rotation);
    }
}
