/*
 * Tests keyboard navigation by comparing two sets of controls: those visited with the Next key,
 * and those found by a breadth-first search with the arrow keys. The difference is printed and the
 * program quits. While nothing has the focus, the test puts itself off by another four seconds.
 */
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Gallery;

static partial class Evening
{
    /// <summary>Moves over a screen with the four arrow keys and prints the controls that they never reach.</summary>
    static void Walk(string name)
    {
        UiRoot root = UiObject.Root;
        root.Timers.Once(4f, () =>
        {
            if (root.Focused is null)
            {
                // the hangar is still being built
                Walk(name);
                return;
            }
            UiObject? start = root.Focused;
            var all = new HashSet<UiObject>();
            // Add returns false at the first control met twice, which ends the round.
            for (root.Press(UiKey.Next); root.Focused is { } next && all.Add(next);)
                root.Press(UiKey.Next);
            // The round moved the focus, so the search is put back to where a player would begin.
            root.Focus(start ?? all.FirstOrDefault());
            var seen = new HashSet<UiObject> { root.Focused! };
            var open = new Queue<UiObject>(seen);
            while (open.TryDequeue(out UiObject? from))
            {
                foreach (UiKey way in (ReadOnlySpan<UiKey>)[UiKey.Up, UiKey.Down, UiKey.Left, UiKey.Right])
                {
                    // Every press may move the focus, so it is put back before each direction is
                    // tried.
                    root.Focus(from);
                    root.Press(way);
                    if (root.Focused is { } to && seen.Add(to))
                        open.Enqueue(to);
                }
            }
            string never = string.Join(", ", all.Except(seen).Select(o => $"{o.Parent?.Name}/{o.Name} {(o as UiTitled)?.Title}"));
            Console.WriteLine($"{name}: {seen.Count} of {all.Count} reached; never: {never}");
            World.Current.Quit();
        });
    }
}
