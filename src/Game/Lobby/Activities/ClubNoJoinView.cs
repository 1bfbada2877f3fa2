namespace Saltwing.Game;

/// <summary>For a pilot without a fleet. No server knows fleets yet, so nothing in the lobby leads here; the gallery shows it.</summary>
public sealed class ClubNoJoinView : Screen<ClubView.ClubNoJoinFrame>
{
    public override bool DestroyOnClose => false;

    /// <summary>There is only the way back, which all screens have.</summary>
    protected override void Redraw() { }
}
