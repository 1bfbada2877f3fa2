using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>
/// A simulated player who plays for a while every evening and spends the income sensibly. It only requests what the server's data allows, so every request must
/// be granted.
/// </summary>
public sealed partial class SteadyPilot(RunningServer server, string who)
{
    /// <summary>Minutes that players need for each mission, in the order of play, and minutes in the lobby between two battles.</summary>
    static readonly int[] missions = [5, 7, 9, 8, 6, 8, 5, 6, 7, 8, 8, 5, 6, 7, 7, 6, 6, 5, 6, 6];
    const int InTheLobby = 1, BestPaid = 5;

    const int SecondsAWave = 45, MostWaves = 14, SurvivalStage = 50001, SurvivalOpen = 20050, BetterCards = 150;

    /// <summary>One battle in this many is lost.</summary>
    const int LossEvery = 6;

    readonly int[] stages = [.. GameChapterMgr.Instance.tableData.mDataMap.Values.SelectMany(chapter => GameChapterMgr.GetStageIds(chapter)!)];
    Client game = null!;
    int flights, evenings, now;
    long number;

    public Known Has { get; private set; } = new();

    /// <summary>Logs in, plays and leaves. The next evening is a day later.</summary>
    public void Evening(int minutes)
    {
        const int Hour = 60 * 60, Day = 24 * Hour, BeforeMidnight = 5 * Hour;
        evenings++;
        Has = new();
        // an evening past midnight would have the rewards of two days
        Pass(server.Ask(_ => (World.EndOf(World.Today) - World.Now + Day - BeforeMidnight) % Day));
        using (game = server.Play(who))
        {
            Learn();
            Spend();
            bool survives = IsOpen(SurvivalOpen);
            for (int left = minutes; left > 0; left -= InTheLobby)
            {
                bool runs = survives && left < minutes / 2;
                left -= runs ? Survive() : Fly();
                survives &= !runs;
                Pass(60 * InTheLobby);
                Spend();
            }
        }
    }

    /// <summary>Flies the next mission. When all are won, flies those that pay best.</summary>
    /// <returns>minutes that it took</returns>
    int Fly()
    {
        int next = Array.FindIndex(stages, stage => !Has.Won.Contains(stage));
        if (next < 0)
            next = stages.Length - 1 - flights % BestPaid;
        Tell(new MSG_QX_GAME_LOG_EVENT_R { nEId = 12, strEData = stages[next].ToString() });
        Pass(60 * missions[next]);
        if (++flights % LossEvery == 0)
            Tell(new MSG_QX_EQUP_PVE_SET_NUM());
        else
            Ask(new MSG_QX_GAME_USER_STAGE { nStage = stages[next] });
        return missions[next];
    }

    /// <summary>Flies a survival run, with some more waves every week, and buys better cards.</summary>
    /// <returns>minutes that it took</returns>
    int Survive()
    {
        int waves = Math.Min(6 + evenings / 3, MostWaves);
        Pass(waves * SecondsAWave);
        if (Has.Gold >= BetterCards)
            Ask(new MSG_QX_TV_GK_DEL_GOLD { nGKId = SurvivalStage, eGoldUse = MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_DOUBLE, nGold = -BetterCards });
        Tell(new MSG_QX_TV_CHECKIN_GK_INFO { nGKId = SurvivalStage, nData = waves, nTimes = waves * SecondsAWave });
        return waves * SecondsAWave / 60;
    }

    void Pass(int seconds) => now = server.Ask(world =>
    {
        world.Skip(TimeSpan.FromSeconds(seconds));
        return World.Now;
    });

    /// <summary>Sends a message without an answer, and returns when the server has handled it.</summary>
    void Tell(BasicMsgStruct message)
    {
        game.Heard.Clear();
        game.Send(message, ++number);
        Assert.True(game.Settles(number, 60_000));
        Learn();
    }

    void Ask(BasicMsgStruct request)
    {
        BasicMsgStruct answer = game.Ask<BasicMsgStruct>(request, answer => answer.MsgId == request.MsgId + 1);
        Learn();
        Assert.True(answer is IResult { Result: 0 }, $"evening {evenings}: {request.GetType().Name} was refused: {(answer as IResult)?.Result}");
    }

    void Learn() => game.Heard.ForEach(Has.Hear);
}
