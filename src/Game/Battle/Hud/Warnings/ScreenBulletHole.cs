/*
 * Shows one crack per hit, using the children of the glass as a fixed pool. A crack's visibility
 * marks it as taken, so the listener picks a hidden one and ShowHoleReal frees it after fading.
 * While all are visible, further hits add none.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Cracks in the glass of the cockpit, which appear for a moment beside the crosshair when rounds hit the player's plane.</summary>
public sealed class ScreenBulletHole : Component
{
    const float Seconds = 1f, Smallest = 0.5f, Largest = 1.5f;

    IReadOnlyList<UiObject> holes = [];

    public void Init(UiComponent glass)
    {
        holes = glass.Children;
        this.Listen(FightConst.PLAYER_CANNON_HIT, () =>
        {
            if (IsRunning && holes.FirstOrDefault(static hole => !hole.Visible) is { } free)
                Run(ShowHoleReal(free));
        });
    }

    protected override void OnDisabled()
    {
        StopRoutines();
        // A stopped routine never reaches its last line, so a crack left visible here would stay
        // on the glass and count as taken.
        foreach (UiObject hole in holes)
            hole.Visible = false;
    }

    IEnumerator<Wait> ShowHoleReal(UiObject hole)
    {
        hole.Visible = true;
        hole.Rotation = World.Chance.Range(0f, 360f);
        hole.Scale = new Vector2(World.Chance.Range(Smallest, Largest));
        for (float age = 0f; age < Seconds; age += Clock.Delta)
        {
            hole.Alpha = 1f - age / Seconds;
            yield return Wait.Frame;
        }
        hole.Visible = false;
    }
}
