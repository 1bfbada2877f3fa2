/*
 * Shows the player's level with a list row for each function unlocked by the levels gained since
 * BasicGameProxy.lastLv. OnInit hooks up the closing click. As DestroyOnClose is false, a later
 * showing can meet the same pane, so OnShown clears the level-up flag and Refresh builds the list
 * anew.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Celebrates a new level and lists the functions that it has unlocked.</summary>
public sealed class LevelUpMainView : SimpleWindow<LevelUpView.LevelUpViewFrame>
{
    public override bool DestroyOnClose => false;

    public override bool IsPopup => true;

    public override bool Celebrates => true;

    public override bool ComesByItself => true;

    protected override void OnInit()
    {
        base.OnInit();
        Pane.OnClick.Add(OnCloseClick);
    }

    protected override void OnShown()
    {
        base.OnShown();
        BasicGameProxy.Instance.isLevelUp = false;
        Root.PlaySound("level-up");
        Refresh();
    }

    void Refresh()
    {
        UiList functions = Pane.functionList;
        functions.RemoveChildrenToPool();
        // With lastLv 3 and level 5, the loop below visits 4 and 5. A negative lastLv counts as 0,
        // so listing then starts at level 1.
        int level = GameDataManager.basicPlayerInfo.nLevel;
        // a server may name any level; the table ends at the highest
        for (int passed = Math.Max(BasicGameProxy.Instance.lastLv, 0) + 1; passed <= level && LevelUpMgr.Instance.GetLevelRow(passed) is not null; passed++)
        {
            foreach (Configs.functionData function in FunctionMgr.Instance.ListByValue(passed))
                ((LevelUpView.FunctionOpen)functions.AddItemFromPool()).title.Text =
                    I18n.Translate("function/opened", I18n.Translate($"function/name{function.id}"));
        }
        Pane.levelUpCom.lvTxt.Text = level.ToString(CultureInfo.InvariantCulture);
    }

    void OnCloseClick()
    {
        UIWindowManager.Instance.GoBack();
        Close();
    }
}
