using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>List of the mission's tasks at the edge of the battle page.</summary>
public sealed class MissionInfoCom : Component
{
    const int WholeWay = 100;

    /// <summary>Opacity of optional tasks.</summary>
    const float Quiet = 0.65f;

    readonly List<FightPage.WavePassInfoCom> lines = [];
    FightPage.FighterMainFrame page = null!;

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        page.wavePassInfoList.Visible = false;
        this.Listen(Constant.OBJECTIVE_UPDATE, ShowObjective);
        this.Listen(Constant.OBJECTIVE_LIST_UPDATE, ShowObjective);
        this.Listen(Constant.OBJECTIVE_HIDE, () =>
        {
            HideAllLines();
            KeepRoom();
        });
    }

    /// <summary>Text of a task with its progress: none for tasks without a count, a percentage for a distance, otherwise a count. It stops at the
    /// total, although enemies that are left can still be shot down.</summary>
    static string Sentence(string text, int count, int max) => max switch
    {
        0 => text,
        WholeWay => I18n.Translate("battle/objectiveWay", text, count),
        _ => I18n.Translate("battle/objective", text, Math.Min(count, max), max),
    };

    void ShowObjective(string text, int count, int max)
    {
        HideAllLines();
        GetOrCreateLine(0).SetData(Sentence(text, count, max));
        KeepRoom();
    }

    void ShowObjective(List<MissionInfoData> goals)
    {
        HideAllLines();
        page.wavePassInfoList.Visible = true;
        page.wavePassInfoList.RemoveChildrenToPool();
        int main = 0;
        foreach (MissionInfoData goal in goals)
        {
            string sentence = Sentence(goal.info, goal.num, goal.max);
            if (goal.task == MissionInfoData.Needed)
            {
                GetOrCreateLine(main++).SetData(sentence);
                continue;
            }
            var line = (FightPage.WavePassInfoCom)page.wavePassInfoList.AddItemFromPool();
            line.Alpha = Quiet;
            line.SetData(I18n.Translate("battle/objectiveExtra", sentence));
        }
        // optional tasks stand below the required ones
        page.wavePassInfoList.Y = page.wavePassInfoGroup.Y + main * GetOrCreateLine(0).Height;
        KeepRoom();
    }

    /// <summary>Reserves the area of the visible tasks, so that markers do not cover them.</summary>
    void KeepRoom()
    {
        FightPage.WavePassInfoCom[] shown =
            [.. lines.Where(static line => line.Visible), .. page.wavePassInfoList.Children.Cast<FightPage.WavePassInfoCom>()];
        float longest = shown.Select(static line => line.lineText.TextWidth).DefaultIfEmpty().Max();
        page.pveTopGroup.Size = new Vector2(longest, shown.Sum(static line => line.Height));
    }

    void HideAllLines()
    {
        foreach (FightPage.WavePassInfoCom line in lines)
            line.Visible = false;
    }

    FightPage.WavePassInfoCom GetOrCreateLine(int index)
    {
        while (lines.Count <= index)
        {
            var line = (FightPage.WavePassInfoCom)UiObject.Root.Packages.Create("FightPage", "WavePassInfoCom")!;
            page.AddChild(line);
            line.X = page.wavePassInfoGroup.X;
            line.Y = page.wavePassInfoGroup.Y + lines.Count * line.Height;
            lines.Add(line);
        }
        return lines[index];
    }
}
