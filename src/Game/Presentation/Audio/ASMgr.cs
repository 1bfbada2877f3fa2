namespace Saltwing.Game;

/// <summary>Plays sounds that have a position. Each recording has a few players, which are reused and end with the battle.</summary>
public sealed class ASMgr : MonoSingleton<ASMgr>
{
    /// <summary>Distances beyond which nothing is heard: for all sounds, and for engines of other planes.</summary>
    public const float MAX_DIS = 4900f, maxPlaneFlyDis = 1000f;

    /// <summary>Most players that play one recording at the same time.</summary>
    const int MostAtOnce = 5;

    readonly Dictionary<SoundClip, List<ASWarp>> players = [];

    /// <summary>Plays a recording at a position. Returns an id for stopping it, or −1 if too many are playing already.</summary>
    public int PlayClipWithPos(SoundClip clip, Vector3 position, float volume) =>
        GetFreePlayer(clip)?.PlayClipWithPos(volume, position) ?? -1;

    public int PlayClipFollowTarget(SoundClip clip, SceneObject target, float volume) =>
        GetFreePlayer(clip)?.PlayClipFollowTarget(volume, target) ?? -1;

    /// <summary>Stops a sound. If it has ended already, nothing happens, even when its player is playing another sound by now.</summary>
    public void StopClip(int playId)
    {
        foreach (List<ASWarp> some in players.Values)
        {
            if (some.Find(player => player.PlayID == playId) is not { } found)
                continue;
            found.Stop();
            return;
        }
    }

    public List<ASWarp> GetClips(IReadOnlyCollection<int> playIds) =>
        [.. players.Values.SelectMany(static some => some).Where(player => playIds.Contains(player.PlayID))];

    public override void Release() => players.Clear();

    ASWarp? GetFreePlayer(SoundClip clip)
    {
        if (!players.TryGetValue(clip, out List<ASWarp>? some))
            players[clip] = some = MakePlayers(clip);
        return some.Find(static player => !player.IsActive);
    }

    List<ASWarp> MakePlayers(SoundClip clip) =>
        [.. Enumerable.Range(0, MostAtOnce).Select(_ => new SceneObject(clip.Name, Object).Add(new ASWarp(clip)))];
}
