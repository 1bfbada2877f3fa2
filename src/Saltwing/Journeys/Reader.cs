using System.Collections;
using System.Numerics;
using System.Text.RegularExpressions;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Journeys;

/// <summary>
/// Checks the current screen in three shapes of the window, and reports each text that cannot be read and each button that cannot be reached with keys.
/// </summary>
static partial class Reader
{
    static readonly (float Width, float Height)[] shapes = [(1280, 720), (2560, 1080), (1024, 768)];

    public static IEnumerator Read(Traveller who)
    {
        var faults = new SortedSet<string>();
        yield return Read(who, faults);
        if (faults.Count > 0)
            throw new JourneyFailure(string.Join("; ", faults));
    }

    /// <param name="faults">receives a description of each fault</param>
    public static IEnumerator Read(Traveller who, SortedSet<string> faults)
    {
        UiRoot ui = who.World.Ui;
        Vector2 window = ui.Size * ui.PixelScale;
        foreach (var (width, height) in shapes)
        {
            ui.Resize(width, height);
            // lists arrange their rows when they are drawn next
            yield return null;
            yield return null;
            var page = new Page();
            ui.DrawAll(page);
            List<string> found = [.. page.Faults(), .. Outside(ui, ui.Size)];
            // a list that is still scrolling comes back from beyond its new end
            yield return null;
            foreach (string fault in found.Concat(Unreached(who)))
                faults.Add($"{width}×{height}: {fault}");
        }
        ui.Resize(window.X, window.Y);
        yield return null;
    }

    /// <summary>Objects that cross the edge of the screen, and texts with more lines than fit in. Content that scrolls is left out.</summary>
    static IEnumerable<string> Outside(UiComponent from, Vector2 screen)
    {
        const float Slack = 3f;
        foreach (UiObject thing in from.Children.Where(static c => c is { IsShown: true, Alpha: > 0f }))
        {
            Vector2 a = thing.LocalToRoot(Vector2.Zero), b = thing.LocalToRoot(thing.Size);
            // a rotated object has its corners elsewhere
            bool inside = thing.Rotation == 0f && a.X < screen.X && a.Y < screen.Y && b.X > 0 && b.Y > 0, whole = b.X - a.X >= screen.X
                || b.Y - a.Y >= screen.Y;
            if (inside && !whole && thing is UiImage or UiButton && (a.X < -Slack || a.Y < -Slack || b.X > screen.X + Slack || b.Y > screen.Y + Slack))
                yield return $"{thing.Path} runs over the edge";
            if (thing is UiText { Wraps: true, AutoSize: AutoSize.None, Text.Length: > 0 } text && text.TextHeight > text.Height + Slack)
                yield return $"{thing.Path} has more lines than room: \"{text.Text}\"";
            // markers and radar objects belong to the battle and may lie outside
            if (thing is UiComponent { Scroll: null, Name: not ("markerLayer" or "radarMapObj") } inner)
            {
                foreach (string fault in Outside(inner, screen))
                    yield return fault;
            }
        }
    }

    /// <summary>A canvas that draws nothing, but records the position of each line of text.</summary>
    sealed partial class Page : Canvas
    {
        /// <summary>Opacity from which an area hides everything drawn before it, and the lower one for an area that covers the whole screen.</summary>
        const float Solid = 0.8f, Veil = 0.45f;

        sealed record Words(string Text, Rect Ink, Rect Clip)
        {
            public Rect Seen => Common(Ink, Clip);
        }

        record struct State(Matrix3x2 Pose, float Alpha, Rect Clip);

        readonly Stack<State> saved = [];
        readonly Rect screen = new(0, 0, UiObject.Root.Width, UiObject.Root.Height);
        List<Words> lines = [];
        State state;

        public Page() => state = new State(Matrix3x2.Identity, 1f, screen);

        /// <summary>Matches the key of a text that is missing in the language file, or a placeholder that was not filled in.</summary>
        [GeneratedRegex(@"^[a-z]+/[a-z]\w+$|\{\d[:}]")]
        private static partial Regex Unwritten();

        public IEnumerable<string> Faults()
        {
            List<Words> read = lines.FindAll(static l => l.Seen is { Width: > 2f, Height: > 2f });
            foreach (Words line in read)
            {
                if (line.Text.EndsWith('…') && !line.Text.EndsWith(" …"))
                    yield return $"\"{line.Text}\" is cut";
                if (Unwritten().IsMatch(line.Text))
                    yield return $"\"{line.Text}\" was never written";
            }
            for (int i = 0; i < read.Count; i++)
            {
                for (int k = i + 1; k < read.Count; k++)
                {
                    if (Common(read[i].Seen, read[k].Seen) is { Width: > 3f, Height: > 3f } && read[i].Text != read[k].Text)
                        yield return $"\"{read[i].Text}\" and \"{read[k].Text}\" lie on each other";
                }
            }
        }

        public override void Save() => saved.Push(state);
        public override void Restore() => state = saved.Pop();
        public override void Transform(in Matrix3x2 local) => state.Pose = local * state.Pose;
        public override void Fade(float alpha) => state.Alpha *= alpha;
        public override void Clip(Rect area, float fadeEdge = 0f) => state.Clip = Common(state.Clip, Placed(area));
        public override void Plate(Rect area, in Plate plate) => Cover(area, plate.Frost > 0f ? 1f : MathF.Min(plate.Top.A, plate.Bottom.A));
        public override void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false) { }
        public override void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour) { }
        public override void Disc(Vector2 centre, float radius, Colour colour) { }
        public override void Icon(string name, Rect area, Colour colour) { }
        public override void Picture(string address, Rect area, Colour tint, Rect? part = null) { }

        public override void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours)
        {
            (Vector2 low, Vector2 high, float cover) = (corners[0], corners[0], 1f);
            foreach (Vector2 corner in corners)
                (low, high) = (Vector2.Min(low, corner), Vector2.Max(high, corner));
            foreach (Colour colour in colours)
                cover = MathF.Min(cover, colour.A);
            Cover(new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y), cover);
        }

        public override void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style)
        {
            if (text.IsWhiteSpace() || style.Colour.A * state.Alpha < 0.3f)
                return;
            float high = UiObject.Root.Measure.CapHeight(style.Size, style.Weight), wide =
                UiObject.Root.Measure.Width(text, style.Size, style.Weight, style.EqualDigits);
            lines.Add(new Words(text.ToString(), Placed(new Rect(baseline.X, baseline.Y - high, wide, high)), state.Clip));
        }

        void Cover(Rect area, float cover)
        {
            Rect placed = Common(Placed(area), state.Clip);
            cover *= state.Alpha;
            if (cover >= Solid || cover >= Veil && placed == screen)
                lines = lines.FindAll(l => Common(l.Ink, placed) != l.Ink);
        }

        Rect Placed(Rect a)
        {
            Vector2 p = Vector2.Transform(new(a.X, a.Y), state.Pose), q = Vector2.Transform(new(a.Right, a.Bottom), state.Pose);
            return new Rect(MathF.Min(p.X, q.X), MathF.Min(p.Y, q.Y), MathF.Abs(q.X - p.X), MathF.Abs(q.Y - p.Y));
        }

        static Rect Common(Rect a, Rect b)
        {
            float x = MathF.Max(a.X, b.X), y = MathF.Max(a.Y, b.Y);
            return new Rect(x, y, MathF.Max(0f, MathF.Min(a.Right, b.Right) - x), MathF.Max(0f, MathF.Min(a.Bottom, b.Bottom) - y));
        }
    }
}
