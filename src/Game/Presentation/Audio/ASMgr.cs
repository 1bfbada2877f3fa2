namespace Saltwing.Game;

/// <summary>Players for sounds that come from somewhere. Each recording has a few of its own, which are used again and
/// again; they end with their battle.</summary>
public sealed class ASMgr : MonoSingleton<ASMgr>
{
    /// <summary>Nothing is heard from farther away, engines of other planes not even from there.</summary>
    public const float MAX_DIS = 4900f, maxPlaneFlyDis = 1000f;

    /// <summary>One more at the same time would only make noise.</summary>
    const int MostAtOnce = 5;

    readonly Dictionary<SoundClip, List<ASWarp>> players = [];

    /// <summary>Gives an id to stop it by, −1 when too many sound already.</summary>
    public int PlayClipWithPos(SoundClip clip, Vector3 position, float volume) =>
        GetFreePlayer(clip)?.PlayClipWithPos(volume, position) ?? -1;

    public int PlayClipFollowTarget(SoundClip clip, SceneObject target, float volume) =>
        GetFreePlayer(clip)?.PlayClipFollowTarget(volume, target) ?? -1;

    /// <summary>An id whose sound is over stops nothing, though its player may be busy with the next.</summary>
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
