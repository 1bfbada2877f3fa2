/*
 * Shows a crack for each hit on the player, using a fixed pool of holes taken from the component's
 * children. A routine per hole fades it out and then frees its slot in used, which runs parallel
 * to holes.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Rounds crack the glass in front of the player for a moment.</summary>
public sealed class ScreenBulletHole : Component
{
    const float Seconds = 1f, Smallest = 0.5f, Largest = 1.5f;

    UiObject[] holes = [];
    bool[] used = [];

    public void Init(FightPage.BulletHoles component)
    {
        holes = [.. component.Children];
        used = new bool[holes.Length];
        HideAll();
        this.Listen(FightConst.PLAYER_CANNON_HIT, OnHit);
    }

    /// <summary>
    /// Stopped routines never reach their last line, so HideAll has to free their slots as well.
    /// </summary>
    protected override void OnDisabled()
    {
        StopRoutines();
        HideAll();
    }

    void OnHit()
    {
        // Gives -1 when all holes are busy; that hit then shows no crack.
        int free = Array.IndexOf(used, false);
        if (free >= 0 && Object.ActiveInHierarchy)
            Run(ShowHoleReal(free));
    }

    IEnumerator<Wait> ShowHoleReal(int i)
    {
        used[i] = true;
        UiObject hole = holes[i];
        hole.Visible = true;
        hole.Rotation = World.Chance.Value * 360f;
        hole.Scale = new Vector2(World.Chance.Range(Smallest, Largest));
        for (float elapsed = 0f; elapsed < Seconds; elapsed += Clock.Delta)
        {
            hole.Alpha = 1f - elapsed / Seconds;
            yield return Wait.Frame;
        }
        used[i] = hole.Visible = false;
    }

    void HideAll()
    {
        foreach (UiObject hole in holes)
            hole.Visible = false;
        Array.Clear(used);
    }
}
