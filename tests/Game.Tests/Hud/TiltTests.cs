namespace Saltwing.Game.Tests;

public sealed class TiltTests
{
    /// <summary>The tablet's position at the start of the battle means straight on. A tilt by a finger's width gives the full turn rate.</summary>
    [Theory]
    [InlineData(0f, 0f, 0f, 0f)]
    [InlineData(9f, 0f, 1f, 0f)]
    [InlineData(-4f, 0f, -0.48f, 0f)]
    [InlineData(0f, 9f, 0f, -1f)]
    public void ThePlaneLeansAsTheTabletDoes(float aside, float upright, float x, float y)
    {
        using var display = new DisplayStage();
        Vector3 Held(float a, float u) =>
            new Vector3(0f, -MathF.Sin((37f + u) * Space.ToRadians), -MathF.Cos((37f + u) * Space.ToRadians)) * MathF.Cos(a * Space.ToRadians)
            + Vector3.UnitX * MathF.Sin(a * Space.ToRadians);
        display.Input.Down = Held(0f, 0f);
        FlyCtrlOutput.SetCtrlType(false, tilt: true);
        FightMgr.Inst!.isInMovie = true;
        display.Battle.Run(0.1f);
        FightMgr.Inst.isInMovie = false;
        display.Battle.Run(0.1f);
        display.Input.Down = Held(aside, upright);
        // keys and mouse can be used in between
        display.Hold(Key.D, 0.3f);
        display.Input.MovePointer(display.Input.Pointer + new Vector2(40f, 0f));
        display.Battle.Run(0.1f);
        Vector2 stick = PlayerPlaneCommondMgr.Inst.Orders.Stick;
        Assert.True(Vector2.Distance(new Vector2(x, y), stick) < 0.06f, $"{stick}");
    }

    /// <summary>A player who tilts the tablet holds it with both thumbs, and one of them is where the stick would be.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AThumbSteersOnlyWhereThereIsAStick(bool tilts)
    {
        using var display = new DisplayStage();
        display.Input.Down = new Vector3(0f, -0.6f, -0.8f);
        FlyCtrlOutput.SetCtrlType(false, tilt: tilts);
        display.Battle.Run(0.1f);
        display.Input.TouchBegin(5, new Vector2(200f, 500f));
        display.Battle.Run(0.1f);
        display.Input.TouchMove(5, new Vector2(280f, 500f));
        display.Battle.Run(0.1f);
        Assert.Equal((tilts ? 0f : 1f, !tilts), (display.Page.joyGroup.Alpha, PlayerPlaneCommondMgr.Inst.Orders.Stick.X > 0.5f));
    }
}
