/*
 * Places one shared frame over a point of the world, and hides it by moving it to OnScreen.Parked.
 * Init must supply the frame first; without it the methods draw nothing.
 */
namespace Saltwing.Game;

/// <summary>Frame around a position in the battle.</summary>
public sealed class CrossHair : MonoSingleton<CrossHair>
{
    FightPage.CrossHairFrame? frame;

    public bool isVisible { get; private set; } = true;

    public void Init(FightPage.CrossHairFrame component)
    {
        frame = component;
        SetVisiable(false);
    }

    /// <summary>
    /// Showing only sets the flag: the frame stays parked until the next UpdateTargetRect.
    /// </summary>
    public void SetVisiable(bool on)
    {
        isVisible = on;
        if (!on && frame is not null)
            frame.Position = OnScreen.Parked;
    }

    public void UpdateTargetRect(Vector3 place, Vector2 size)
    {
        if (frame is null)
            return;
        if (!isVisible || !OnScreen.Find(BattleCamMgr.Instance.CurrentCamera, place, out Vector2 point))
        {
            frame.Position = OnScreen.Parked;
            return;
        }
        frame.Size = size;
        // Position is the corner, so half the size centres the frame on the point.
        frame.Position = point - size / 2;
    }

    public void SetColor(Colour colour)
    {
        if (frame is not null)
            frame.frameImage.Colour = colour;
    }

    public override void Release() => frame = null;
}
