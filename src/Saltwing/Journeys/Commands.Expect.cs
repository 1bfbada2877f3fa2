using System.Collections;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>The commands that begin with "expect". They end the journey when a condition does not hold.</summary>
static partial class Commands
{
    static IEnumerator Expect(Traveller who, string wanted, string found)
    {
        if (found != wanted)
            throw new JourneyFailure($"expected {wanted}, found {found}");
        yield break;
    }

    /// <summary>Waits a moment for the text, because it may depend on an answer of the server.</summary>
    static IEnumerator ExpectText(Traveller who, string[] w)
    {
        string wanted = string.Join(' ', w[3..]), found = "";
        return Until(who, 0f, () => (found = Traveller.TextOf(who.Find(w[2]))).Contains(wanted, StringComparison.Ordinal),
            () => $"{w[2]} says \"{found}\", not \"{wanted}\"");
    }

    static IEnumerator ExpectTip(Traveller who, string[] w)
    {
        string wanted = string.Join(' ', w[2..]);
        string? found = who.World.Ui.Windows.FirstOrDefault(static o => o is TipWindow { IsShowing: true }) is { } tip ? Traveller.TextOf(tip) : null;
        if (found?.Contains(wanted, StringComparison.Ordinal) != true)
            throw new JourneyFailure(found is null ? "no tip is shown" : $"the tip says \"{found}\"");
        yield break;
    }

    /// <summary>Waits a moment for the amount, because it depends on an answer of the server.</summary>
    static IEnumerator ExpectAmount(Traveller who, string[] w, string what, Func<string[], long> owned)
    {
        bool more = w[3].Equals("more", StringComparison.OrdinalIgnoreCase);
        float mark = Number(w[5]);
        return Until(who, 0f, () => more ? owned(w) > mark : owned(w) < mark, () => $"the player has {owned(w)} {what}");
    }

    /// <summary>Whether a clip is a recording of a sound. Frequent sounds have several recordings, with numbers at the end of their names.</summary>
    static bool IsTake(string clip, string sound) =>
        clip == sound || clip.StartsWith(sound + "-", StringComparison.Ordinal) && int.TryParse(clip.AsSpan(sound.Length + 1), out _);

    static IEnumerator ExpectSound(Traveller who, string[] w)
    {
        SoundStage sound = who.World.Sound;
        bool wanted = w[3] == "yes", heard = sound.Playing.Any(p => IsTake(p.Clip.Name, w[2]) && Hearing.Of(p, sound) is not { Left: 0f, Right: 0f });
        if (heard != wanted)
            throw new JourneyFailure($"{w[2]} is {(heard ? "" : "not ")}heard; there plays: {string.Join(", ", sound.Playing.Select(static p => p.Clip.Name))}");
        yield break;
    }

    static IEnumerator ExpectSelected(Traveller who, string[] w)
    {
        bool wanted = w[3] == "yes";
        if (who.Find(w[2]) is not UiButton button || button.Selected != wanted)
            throw new JourneyFailure($"{w[2]} is {(wanted ? "not " : "")}selected");
        yield break;
    }
}
