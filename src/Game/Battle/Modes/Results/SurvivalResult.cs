namespace Saltwing.Game;

/// <summary>Result window of a survival run. One key leads back to the list of modes.</summary>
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
