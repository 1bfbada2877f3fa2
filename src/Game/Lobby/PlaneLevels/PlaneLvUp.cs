using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Celebrates new levels of a plane and lists their rewards. Parameters: the plane, its old level and its new one.</summary>
public sealed class PlaneLvUp : Screen<PlaneLevelUpView.PlaneLvUpView>
{
    public override bool IsPopup => true;

    public override bool Celebrates => true;

    protected override void Build() => Pane.OnClick.Add(GoBack);

    protected override void OnShown()
    {
        base.OnShown();
        Root.PlaySound("level-up");
    }

    protected override void Redraw() => SetData(Given(0, 0), Given(1, 0), Given(2, 0));

    public void SetData(int plane, int before, int now)
    {
        Pane.levelText.Text = I18n.Translate("menu/level", now);
        Pane.planeImg.Url = ItemURLUtil.GetItemUrl(plane);
        Pane.levelRwdTipList.ItemRenderer = (index, row) => ((UiTitled)row).Title = Line(PlaneGifts.Of(plane, before + 1 + index));
        Pane.levelRwdTipList.ItemCount = Math.Max(0, now - before);
    }

    /// <summary>Text for a reward. Weapons and manoeuvres have to be fitted first, so their text says so.</summary>
    static string Line(Configs.planeMasterData? gift) => gift switch
    {
        null => "",
        { giveType: PlaneGifts.Special or PlaneGifts.Manoeuvre } => I18n.Translate("plane/fit", PlaneGifts.Text(gift)),
        _ => PlaneGifts.Text(gift),
    };
}
