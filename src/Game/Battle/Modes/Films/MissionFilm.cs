using System.Reflection;

namespace Saltwing.Game;

/// <summary>Scenery and films of one mission. The scenery is added at the beginning, and there may be films before the first wave or later. The game finds the
/// class by its constant Mission.</summary>
public abstract class MissionFilm : Component
{
    static readonly Dictionary<int, Type> all = typeof(MissionFilm).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(MissionFilm)))
        .ToDictionary(static type => (int)type.GetField("Mission", BindingFlags.Public | BindingFlags.Static)!.GetRawConstantValue()!);

    protected static FighterFadeWindow Curtain => UIWindowManager.Instance.OpenWindow<FighterFadeWindow>();

    public static MissionFilm? Of(int mission) => all.TryGetValue(mission, out Type? type) ? (MissionFilm)Activator.CreateInstance(type)! : null;

    public virtual IEnumerator<Wait>? Opening() => null;

    /// <summary>Shortest time in seconds that a subtitle is shown. A single word is spoken faster than it can be read.</summary>
    const float ShortestLine = 3f;

    /// <summary>Volume of lines over the radio. Other dialogue has the full volume.</summary>
    const float Loudness = 0.4f;

    /// <summary>Speaks a line over the radio and shows its text, after the line before it has ended.</summary>
    public static IEnumerator<Wait> Say(string line)
    {
        while (GameVoiceCtrl.Instance.IsSpeaking
            || FightMainPageLogic.Exist && FightMainPageLogic.Instance.Get<FightStroyCom>()?.IsTaken(ShortestLine) == true)
            yield return Wait.Frame;
        // a line that is still waiting when the battle ends is dropped
        if (PreFightInfo.Instance.gameEnded)
            yield break;
        // texts of "m1-briefing" are in mission1.json, those of "survival-start" in survival.json
        string place = line[..line.IndexOf('-')];
        if (place[0] == 'm')
            place = "mission" + place[1..];
        float seconds = GameVoiceCtrl.Instance.PlayChapterVoice(line, Loudness, stopFirst: false);
        Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new Configs.FightStroyData
        {
            speakerName = I18n.Translate($"{place}/{line}/speaker"),
            lineText = I18n.Translate($"{place}/{line}/text"),
            duration = (int)MathF.Ceiling(MathF.Max(seconds, ShortestLine)),
        }, null);
    }
}
