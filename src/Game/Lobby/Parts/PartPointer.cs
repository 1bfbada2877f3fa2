/*
 * Draws a bent line with a disc at its end, from a row of the page to a point on the hangar model.
 * Point stores the target and hides the marks; OnUpdate then shows and places them anew on each
 * update, because camera and model can move. Call Point again whenever the plane, the part or the
 * row changes.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>A line from a part's row to its place on the plane behind the screen. It follows the camera.</summary>
sealed class PartPointer : Component
{
    const float Thick = 2f, Halo = 26f, Dot = 10f, Bend = 76f;

    /// <summary>Positions of the parts, relative to the plane's half width, height and length.</summary>
    static readonly Vector3[] places =
        [new(0f, 0.5f, 0.45f), new(0f, 0f, 0.92f), new(0f, 0.5f, 0.05f), new(0.55f, 0.1f, -0.2f), new(0.12f, 0.1f, -0.8f), new(-0.5f, 0.1f, -0.15f),
            new(-0.12f, 0.45f, -0.45f)];

    /// <summary>
    /// OnUpdate uses the positions: 0 and 1 are the two pieces of the line, 2 is the halo and 3 the
    /// dot. They are also the child positions on the page.
    /// </summary>
    readonly UiGraph[] marks = [Line(), Line(), Disc(Halo, 0.25f), Disc(Dot, 1f)];
    UiComponent page = null!;
    UiObject? row;
    int part, plane;

    /// <param name="part">the part, or −1 to hide the line</param>
    public static void Point(UiComponent page, UiObject? from, int plane, int part)
    {
        // A page has one pointer, which is reused, so a new target replaces the old one.
        PartPointer pointer = page.GetOrAdd<PartPointer>();
        (pointer.page, pointer.row, pointer.plane, pointer.part) = (page, from, plane, part);
        for (int i = 0; i < pointer.marks.Length; i++)
        {
            // drawn below all texts
            if (pointer.marks[i].Parent is null)
                page.AddChild(pointer.marks[i], i);
            pointer.marks[i].Visible = false;
        }
    }

    protected override void OnUpdate()
    {
        // These tests also protect the code below, which uses the row, the model and the camera
        // without null checks and part as an index.
        bool seen = row is { IsShown: true } && part >= 0 && HangerPlaneMgr.Exist && HangerPlaneMgr.Instance.planeObj is { ActiveInHierarchy: true }
            && World.View.Current is not null;
        foreach (UiGraph mark in marks)
            mark.Visible = seen;
        if (!seen)
            return;
        Vector2 from = page.RootToLocal(row!.LocalToRoot(new Vector2(row.Width, row.Height / 2f))), to = page.RootToLocal(OnScreen());
        // The last piece is level and 76 long if there is room: from X 200 to 500 the bend is at
        // 424. For a target at 250 it stays at 200, so the line does not run back behind the row.
        Vector2 bend = new(MathF.Max(from.X, to.X - Bend), to.Y);
        Lay(marks[0], from, bend);
        Lay(marks[1], bend, to);
        marks[2].Position = to - new Vector2(Halo / 2f);
        marks[3].Position = to - new Vector2(Dot / 2f);
    }

    Vector2 OnScreen()
    {
        var (low, high) = DisplayModels.Bounds(PlaneModels.Get(PlaneConfigureMgr.Instance.tableData.Get(plane).model), Vector3.Zero);
        // Each place is scaled by half the model's size from its centre. With heights from 0 to 4,
        // a place of 0.5 lies at 2 + 2 * 0.5 = 3.
        Vector3 seen = World.View.Current!.ToScreen(HangerPlaneMgr.Instance.planeObj!.ToWorld((low + high) / 2f + (high - low) / 2f * places[part]));
        // The two Y axes run in opposite directions: at a screen height of 1080, 300 becomes 780.
        return new Vector2(seen.X, World.View.ScreenSize.Y - seen.Y);
    }

    static void Lay(UiGraph line, Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        line.Size = new Vector2(way.Length(), Thick);
        // Centres the unturned box on the middle of the line. From (0, 0) to (30, 40) the length
        // is 50 and the position (-10, 19), so the middle is (15, 20).
        line.Position = (from + to - line.Size) / 2f;
        line.Rotation = MathF.Atan2(way.Y, way.X) * Space.ToDegrees;
    }

    static UiGraph Line() => new() { Colour = Palette.Accent.Fade(0.85f), Touchable = false, Visible = false };

    static UiGraph Disc(float size, float strength) =>
        new() { Look = "disc", Colour = Palette.Accent.Fade(strength), Size = new Vector2(size), Touchable = false, Visible = false };
}
