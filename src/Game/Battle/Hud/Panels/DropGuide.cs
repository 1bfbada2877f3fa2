namespace Saltwing.Game;

/// <summary>Points at the button that a transport's pilot needs next, until he has used it once.</summary>
public sealed class DropGuide : Component
{
    FightPage.FighterMainFrame page = null!;

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        this.Listen<DropLesson>(lesson => Show(lesson.Step));
    }

    void Show(DropStep step)
    {
        page.tipGroup.Visible = step != DropStep.Nothing;
        page.downArrow.Visible = step == DropStep.LookDown;
        page.downArrow2.Visible = step == DropStep.LetGo;
        page.guidText.Text = step switch
        {
            DropStep.LookDown => I18n.Translate("mission4/look-down", page.changeFightBtn.Title),
            DropStep.LetGo => I18n.Translate("mission4/let-go", page.suppliesBtn.Title),
            _ => "",
        };
    }
}
