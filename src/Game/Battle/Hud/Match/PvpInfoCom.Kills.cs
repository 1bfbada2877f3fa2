/*
 * Turns kills into timed announcements, and lost planes into countdowns and voice lines.
 * OnFightKillInfo lets one ShowKillInfo routine run at a time; it shows its kill with the texts
 * and sounds from Praise, then takes the next from the queue until none is left. OnPlaneShotDown
 * works apart from that queue. Both use page, and the routine also uses typing, which Init sets
 * before it listens for the events.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Announces who shot down whom, one kill after the other. The last kill of a battle is announced at once.</summary>
public sealed partial class PvpInfoCom
{
    readonly record struct KillInfo(bool suicide, PlayerConfigure attackInfo, PlayerConfigure beAttackInfo, int continuousKill, bool endKill);

    /// <summary>Seconds before the sound of an announcement, and after it.</summary>
    const float Pause = 0.5f, Reading = 2f;

    /// <summary>Shortest time in seconds for which the whole text is shown, after its last letter was typed.</summary>
    const float Whole = 0.5f;

    /// <summary>Seconds for each letter, usually and in quick announcements.</summary>
    const float ALetter = 0.17f, AQuickLetter = 0.06f;

    const int GoldStreak = 5;

    static readonly Colour gold = new(0.996f, 0.882f, 0.302f);

    readonly Queue<KillInfo> waiting = [];
    /// <summary>
    /// Stays set after the routine has ended, because the RoomPlaneCame handler in Init takes null
    /// to mean that no kill was announced yet, and only then hides announceText.
    /// </summary>
    Routine? showing;
    UiTyping typing = null!;

    void OnFightKillInfo(bool suicide, PlayerConfigure killer, PlayerConfigure victim, int streak, bool endKill, bool lastAttack, bool spare)
    {
        var kill = new KillInfo(suicide, killer, victim, streak, endKill);
        // The last kill cuts off the announcement in progress but leaves the queue as it is, so
        // kills that were waiting follow after it.
        if (lastAttack)
            showing?.Stop();
        else if (showing is { Running: true })
        {
            waiting.Enqueue(kill);
            return;
        }
        showing = Run(ShowKillInfo(kill, lastAttack));
    }

    IEnumerator<Wait> ShowKillInfo(KillInfo kill, bool last)
    {
        while (true)
        {
            page.suicideLine.Visible = kill.suicide;
            page.killLine.Visible = page.announceText.Visible = !kill.suicide;
            if (kill.suicide)
            {
                string colour = kill.beAttackInfo.Camp == Camps.Blue ? sBlueColor : sRedColor;
                page.suicideText.Text = $"[c={colour}]{UiRichText.Plain(kill.beAttackInfo.NickName)}[/c] {I18n.Translate("pvp/suicide")}";
                yield return Wait.For(FightInfoCom.Read(page.pvpKillInfo, Reading));
            }
            else
            {
                Fill(kill);
                foreach ((string text, string? sound, float letter, float pause) in Praise(kill))
                {
                    // With a pause of 0.5 there are 2 seconds for typing: 10 letters keep 0.17
                    // each, 20 letters get 0.1. Without a pause 1.5 seconds remain. An empty text
                    // gives a float division by zero, which is infinity, so Min returns the usual
                    // time.
                    page.announceText.Text = last ? I18n.Translate("pvp/last", I18n.Translate(text)) : I18n.Translate(text);
                    // long texts are typed faster, so that there is time to read their end
                    typing.Start(MathF.Min(letter, (pause + Reading - Whole) / page.announceText.Text.Length));
                    if (pause > 0f)
                        yield return pause;
                    if (sound is not null)
                        ASHelper.PlaySound(sound);
                    yield return Wait.For(FightInfoCom.Read(page.pvpKillInfo, Reading));
                }
            }
            page.killLine.Visible = page.suicideLine.Visible = page.announceText.Visible = false;
            if (!waiting.TryDequeue(out kill))
                yield break;
            // Kills from the queue must not get the wording of the last kill.
            last = false;
        }
    }

    /// <summary>
    /// Runs once for each kill and not for each of its texts, so the colour of announceText holds
    /// for all that Praise returns.
    /// </summary>
    void Fill(KillInfo kill)
    {
        (page.attackerName.Text, page.victimName.Text) = (kill.attackInfo.NickName, kill.beAttackInfo.NickName);
        (page.attackerName.Colour, page.victimName.Colour) = (ColourOf(kill.attackInfo.Camp), ColourOf(kill.beAttackInfo.Camp));
        (page.attackerIcon.Url, page.victimIcon.Url) = (SkinIcons.GetSkinIcon(kill.attackInfo.SkinId), SkinIcons.GetSkinIcon(kill.beAttackInfo.SkinId));
        // The limit agrees with the last arm in Praise: streaks of 5, 6 and more share the text,
        // the crown and the gold.
        bool great = kill.continuousKill >= GoldStreak;
        page.streakIcon.Url = great ? "icon:crown" : "icon:mode-fight";
        page.announceText.Colour = great ? gold : white;
        page.killShow.Play();
    }

    /// <summary>Announcements for a kill: how many the killer has scored in a row, and whether he ended the row of his victim.</summary>
    /// <returns>text, sound, seconds for each letter, and seconds until the sound</returns>
    static IEnumerable<(string Text, string? Sound, float Letter, float Pause)> Praise(KillInfo kill)
    {
        // A first kill that ends a streak gets this one quick text. A killer with 3 in a row gets
        // the streak3 text first and the endStreak text after it.
        if (kill is { endKill: true, continuousKill: 1 })
        {
            yield return ("pvp/endStreak", SoundKey.EndKillA, AQuickLetter, Pause);
            yield break;
        }
        yield return kill.continuousKill switch
        {
            0 => ("pvp/streak0", SoundKey.Streak0, ALetter, Pause),
            1 => ("pvp/kill", null, ALetter, 0f),
            2 => ("pvp/streak2", SoundKey.Streak2, ALetter, Pause),
            3 => ("pvp/streak3", SoundKey.Streak3, ALetter, Pause),
            4 => ("pvp/streak4", SoundKey.Streak4, ALetter, Pause),
            _ => ("pvp/streak5", SoundKey.Streak5, ALetter, Pause),
        };
        if (kill.endKill)
            yield return ("pvp/endStreak", SoundKey.EndKillB, ALetter, 0f);
    }

    void OnPlaneShotDown(PlaneShotDown news)
    {
        // Plates are keyed by number, so the id is parsed here, and text that is no number throws.
        // A victim without a plate is passed over.
        if (news.Victim is { } victim)
            GetPlayerTopItem(int.Parse(victim.UserId, CultureInfo.InvariantCulture))?.SetReviveTime((int)news.Return.TotalMilliseconds);
        bool blue = FightUnitsInfo.Instance.camp == Camps.Blue;
        string own = GameDataManager.basicPlayerInfo.UserIdText;
        if (news.Victim?.UserId == own)
        {
            // Two countdowns would both write to nextPlaneText, so the older one stops first.
            nextPlane?.Stop();
            nextPlane = Run(AwaitPlane(World.Clock.Wall + news.Return.TotalSeconds));
        }
        // A team voice of 1 or 2 wins over the kill voice: (1, 2) plays the team line, (0, 2) the
        // kill line for the player's own side. Any other pair, such as (0, 0), gives a line only
        // if the player shot down someone other than himself.
        string? line = (news.TeamVoice, news.KillVoice) switch
        {
            (1, _) => blue ? SoundKey.VoiceTeam1Blue : SoundKey.VoiceTeam1Red,
            (2, _) => blue ? SoundKey.VoiceTeam2Blue : SoundKey.VoiceTeam2Red,
            (0, 1) => SoundKey.VoiceKill1,
            (0, 2) => blue ? SoundKey.VoiceKill2Blue : SoundKey.VoiceKill2Red,
            (0, 3) => blue ? SoundKey.VoiceKill3Blue : SoundKey.VoiceKill3Red,
            _ => news.Killer?.UserId == own && news.Victim?.UserId != own ? SoundKey.VoiceOwnKill : null,
        };
        if (line is not null)
            GameVoiceCtrl.Instance.PlayPvpGameVoice(line);
    }
}
