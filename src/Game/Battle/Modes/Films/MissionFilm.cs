using System.Reflection;

namespace Saltwing.Game;

/// <summary>What the game shows of one mission besides the battle: scenery of its own when it is added, a film before the first wave, or
/// later ones. It is found by the constant Mission in its class.</summary>
public abstract class MissionFilm : Component
{
    static readonly Dictionary<int, Type> all = typeof(MissionFilm).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(MissionFilm)))
        .ToDictionary(static type => (int)type.GetField("Mission", BindingFlags.Public | BindingFlags.Static)!.GetRawConstantValue()!);

    protected static FighterFadeWindow Curtain => UIWindowManager.Instance.OpenWindow<FighterFadeWindow>();

    public static MissionFilm? Of(int mission) => all.TryGetValue(mission, out Type? type) ? (MissionFilm)Activator.CreateInstance(type)! : null;

    public virtual IEnumerator<Wait>? Opening() => null;

    /// <summary>A single word is spoken faster than it is read and understood.</summary>
    const float ShortestLine = 3f;

    /// <summary>A line over the radio, spoken and written. It waits until the voice before it has ended.</summary>
    public static IEnumerator<Wait> Say(string line)
    {
        while (GameVoiceCtrl.Instance.IsSpeaking)
            yield return Wait.Frame;
        // once the battle is over, no line goes on about it
        if (PreFightInfo.Instance.gameEnded)
            yield break;
        // m1-briefing stands in mission1.json, survival-start in survival.json
        string place = line[..line.IndexOf('-')];
        if (place[0] == 'm')
            place = "mission" + place[1..];
        float seconds = GameVoiceCtrl.Instance.PlayChapterVoice(line, 1f, stopFirst: false);
        Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new Configs.FightStroyData
        {
            speakerName = I18n.Translate($"{place}/{line}/speaker"),
            lineText = I18n.Translate($"{place}/{line}/text"),
            duration = (int)MathF.Ceiling(MathF.Max(seconds, ShortestLine)),
        }, null);
    }
}
