namespace Saltwing.Game;

/// <summary>Shown to a player without a fleet. No server supports fleets yet, so only the gallery opens it.</summary>
public sealed class ClubNoJoinView : Screen<ClubView.ClubNoJoinFrame>
{
    public override bool DestroyOnClose => false;

    /// <summary>The screen has nothing but the back button.</summary>
    protected override void Redraw() { }
}
