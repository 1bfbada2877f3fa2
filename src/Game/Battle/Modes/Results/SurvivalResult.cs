namespace Saltwing.Game;

/// <summary>The end of a survival run: one press leads back to where it was chosen.</summary>
public abstract class SurvivalResult<T> : Dialog<T> where T : Engine.Ui.UiComponent
{
    public sealed override bool ComesByItself => true;

    protected sealed override void OnBackClick() => MissionResult.OnReturnClick();

    protected sealed override void OnShown()
    {
        base.OnShown();
        Root.Focus(BackButton);
    }
}
