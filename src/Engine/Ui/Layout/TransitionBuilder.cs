/*
 * Turns the tracks of a parsed transition into a UiTransition whose tracks act directly on the
 * target or its children. Build takes each line in turn: a label only marks a time, an event from
 * EventOf happens at one moment, and all else gets a setter from SetterOf that receives values
 * between start and end. Setters are kept for the life of the builder and shared by tracks that
 * move the same property of the same object.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui.Layout;

/// <summary>Connects the motions of a transition to the objects that they move.</summary>
sealed class TransitionBuilder(LayoutFile file, UiComponent target)
{
    /// <summary>
    /// Sharing matters for x and y, whose setters remember the last value. With tracks 0 to 50 and
    /// 50 to 80, the second continues from 50; a fresh setter would start from 0 and add the first
    /// 50 again.
    /// </summary>
    readonly Dictionary<(UiObject, string), Action<Vector4>> setters = [];

    public UiTransition Build(LayoutTransition from)
    {
        var transition = new UiTransition(from.Name) { Loops = from.Loops, Automatic = from.Automatic };
        foreach (LayoutTrack line in from.Tracks)
        {
            UiObject thing = line.Target == "self" ? target : target.Child<UiObject>(line.Target);
            if (line.Label.Length > 0)
                transition.AddLabel(line.Label, line.End);
            if (line.Property == "label")
                continue;
            if (EventOf(line, thing) is { } happening)
            {
                // Start and end are equal and the setter does nothing, so the track serves only to
                // carry its event.
                transition.Add(new UiTransition.Track(line.Start, line.Start, Ease.Linear, default, default, Nothing) { Event = happening });
                continue;
            }
            if (!setters.TryGetValue((thing, line.Property), out Action<Vector4>? set))
                setters[(thing, line.Property)] = set = SetterOf(thing, line);
            transition.Add(new UiTransition.Track(line.Start, line.End, Enum.Parse<Ease>(line.Ease), Value(line.From), Value(line.To),
                set) { Label = line.Label });
        }
        return transition;
    }

    static readonly Action<Vector4> Nothing = static _ => { };

    /// <summary>
    /// Missing numbers become 0. Only "size" reads the second one.
    /// </summary>
    static Vector4 Value(float[] numbers) => new(numbers.Length > 0 ? numbers[0] : 0, numbers.Length > 1 ? numbers[1] : 0, 0, 0);

    Action? EventOf(LayoutTrack line, UiObject thing)
    {
        string[] words = line.Argument.Split(' ');
        switch (line.Property)
        {
            case "show": return () => thing.Visible = true;
            case "hide": return () => thing.Visible = false;
            case "sound": return () => UiObject.Root.PlaySound(line.Argument);
            case "page":
                // The controller is found while building, so a wrong name fails here and not when
                // the transition plays. In "door open" the first word is the controller and the
                // last one the page.
                UiController controller = (thing as UiComponent)?.GetController(words[0])
                    ?? throw new LayoutFault(line.Line, $"{line.Target} has no controller {words[0]}", file.Package, file.Item);
                return () => controller.SelectedPage = words[^1];
            default: return null;
        }
    }

    Action<Vector4> SetterOf(UiObject thing, LayoutTrack line)
    {
        // x and y are relative to the current position, so they also fit a wider window
        float last = 0f;
        switch (line.Property)
        {
            case "x":
                return v =>
                {
                    // Adds only the change since the last call: for values 0, 10 and 25 an object
                    // at 100 goes to 110 and then 125. A shift from elsewhere in between is kept.
                    thing.X += v.X - last;
                    last = v.X;
                };
            case "y":
                return v =>
                {
                    thing.Y += v.X - last;
                    last = v.X;
                };
            case "alpha": return v => thing.Alpha = v.X;
            case "scale": return v => thing.Scale = new Vector2(v.X);
            case "scalex": return v => thing.ScaleX = v.X;
            case "scaley": return v => thing.ScaleY = v.X;
            case "turn": return v => thing.Rotation = v.X;
            case "width": return v => thing.Width = v.X;
            case "size": return v => thing.Size = new Vector2(v.X, v.Y);
            case "height": return v => thing.Height = v.X;
            case "amount" when thing is IPicture image: return v => image.FillAmount = v.X;
            default: throw new LayoutFault(line.Line, $"{line.Target} has no {line.Property}", file.Package, file.Item);
        }
    }
}
