using Saltwing.Game;

namespace Saltwing.Measurements;

/// <summary>Time to draw the main menu in front of the hangar, where the camera sways, relative to the same simple picture as for the battle.</summary>
public sealed class MenuPicture : Measurement
{
    const int WarmUp = 60;

    public override string Name => "menu picture";
    public override string Unit => "of bare";
    public override double Limit => 0.35;
    public override int Runs => 1;
    public override bool IsTriedAgain => true;

    public override double Run()
    {
        using var lobby = new Lobby();
        lobby.Open(nameof(MainMenuView));
        for (int i = 0; i < WarmUp; i++)
            lobby.Draw();
        (double menu, double bare) = BattlePicture.Compare(lobby.Draw);
        return menu / bare;
    }
}
