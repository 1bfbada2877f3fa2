namespace Saltwing.Game;

/// <summary>Points at the button that the pilot of a transport needs next, until he has used it once.</summary>
public sealed class DropGuide : Component
{
    FightPage.FighterMainFrame page = null!;
    DropStep step;
    string told = "";

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        this.Listen<DropLesson>(lesson => Show(lesson.Step));
    }

    void Show(DropStep now)
    {
        step = now;
        page.tipGroup.Visible = step != DropStep.Nothing;
        page.downArrow.Visible = step == DropStep.LookDown;
        page.downArrow2.Visible = step == DropStep.LetGo;
        Explain();
    }

    /// <summary>Updates the button's name, which depends on the device that steers.</summary>
    protected override void OnUpdate()
    {
        if (Button != told)
            Explain();
    }

    string Button => step switch
    {
        DropStep.LookDown => page.changeFightBtn.Title,
        DropStep.LetGo => page.suppliesBtn.Title,
        _ => "",
    };

    void Explain()
    {
        told = Button;
        page.guidText.Text = step == DropStep.Nothing ? "" : I18n.Translate(step == DropStep.LookDown ? "mission4/look-down" : "mission4/let-go", told);
    }
}
