namespace Saltwing.Game;

/// <summary>Speed, heading and height at the upper edge of the screen, where they do not cover the fight.</summary>
public sealed class HeightSpeedCom : Component
{
    const string Nothing = "–";

    FightPage.FighterMainFrame page = null!;
    MyPlaneBehaviour? plane;

    /// <summary>Controller of the player's plane.</summary>
    public PlayerPlaneCtrl? playerControl { get; private set; }

    public void Init(FightPage.FighterMainFrame component)
    {
        page = component;
        this.Listen(FightConst.PLAYER_CREATED, created =>
            (playerControl, plane) = (created.Get<PlayerPlaneCtrl>(), created.Get<MyPlaneBehaviour>()));
    }

    protected override void OnUpdate()
    {
        bool flies = playerControl.Exists() && plane.Exists() && playerControl.speedCtrl is not null;
        page.speedText.Text = flies ? Digits.Of(Utils.PlayerSpeed(plane!, playerControl!)) : Nothing;
        page.heightText.Text = flies ? Digits.Of(Utils.PlayerHeight(playerControl!)) : Nothing;
        if (flies)
            page.compass.Heading = RadarMap.Heading(plane!.Object.Forward);
    }
}
