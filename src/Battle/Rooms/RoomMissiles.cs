/*
 * Keeps a table from number to missile for the session, so that later messages find the missile
 * they mean.
 */
namespace Saltwing.Battle;

/// <summary>Missiles in flight that other machines know too, by their numbers.</summary>
public sealed class RoomMissiles : Component
{
    sealed class Known : Dictionary<int, MisBehaviorWrap>;

    public static MisBehaviorWrap? Find(int number) => Session.Get<Known>().GetValueOrDefault(number);

    public static void Add(int number, MisBehaviorWrap missile)
    {
        missile.missileId = number;
        Session.Get<Known>()[number] = missile;
    }

    protected override void OnAwake() => this.Listen<MissileEnded>(static ended =>
    {
        // A chain missile's number passes to its successor, whose entry must survive the end of
        // the old missile.
        if (Find(ended.Missile.missileId) == ended.Missile)
            Session.Get<Known>().Remove(ended.Missile.missileId);
    });

    protected override void OnRelease() => Session.Get<Known>().Clear();
}
