using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Holds everything that is on the screen. Its height and width are at least 720 and 1280 logical pixels;
/// a wider window gets a wider root.</summary>
public sealed partial class UiRoot : UiComponent
{
    public const float LeastWidth = 1280f, LeastHeight = 720f;

    readonly World world;
    readonly List<Action> later = [];
    readonly HashSet<object> laterFor = [];
    Action<UiTransition>? stepTransition;
    Action<UiComponent>? stepComponent;

    internal UiRoot(World world, Action<UiRoot> made)
    {
        this.world = world;
        made(this);
        Name = "root";
        Opaque = false;
        Timers = new UiTimers(world);
        OffStage = new SceneObject("Interface off the stage") { Active = false, Stays = true };
        OffStage.Keep();
        OnStage = new SceneObject("Interface") { Stays = true };
        OnStage.Keep();
        Packages = new UiPackages();
        Size = new Vector2(LeastWidth, LeastHeight);
    }

    public UiTimers Timers { get; }

    public UiTweens Tweens { get; } = new();

    public UiPackages Packages { get; }

    /// <summary>Physical pixels a logical one.</summary>
    public float PixelScale { get; private set; } = 1f;

    /// <summary>How texts are measured: the same with and without a window.</summary>
    public ITextMeasure Measure
    {
        get => measure ??= PlainMeasure.Best(world);
        set => measure = value;
    }
    ITextMeasure? measure;

    /// <summary>Nothing that is pressed makes a sound; what sounds already ends as it would.</summary>
    public bool Mute { get; set; }

    /// <summary>What buttons without a sound of their own play.</summary>
    public string ButtonSound { get; set; } = "";

    /// <summary>Finds a text in the player's language by its path; a path without a text comes back as it is.</summary>
    public Func<string, string>? Translator { get; set; }

    public Clipboard Clipboard { get; set; } = new();

    public override bool IsOnStage => true;

    public override Matrix3x2 Matrix => Matrix3x2.Identity;

    internal double Now => world.Clock.RealTime;

    internal SceneObject OffStage { get; }

    internal SceneObject OnStage { get; }

    internal StepList<UiComponent> Updating { get; } = new();

    internal StepList<UiTransition> Playing { get; } = new();

    /// <summary>Follows the window: the scale comes from the side that is short, the other gets more room.</summary>
    public void Resize(float physicalWidth, float physicalHeight)
    {
        if (physicalWidth <= 0 || physicalHeight <= 0)
            return;
        PixelScale = MathF.Min(physicalWidth / LeastWidth, physicalHeight / LeastHeight);
        Size = new Vector2(MathF.Round(physicalWidth / PixelScale), MathF.Round(physicalHeight / PixelScale));
        world.View.ScreenSize = Size;
    }

    public void DrawAll(Canvas canvas)
    {
        DoLater();
        RenderInside(canvas);
    }

    /// <summary>Plays a sound of the interface by its address.</summary>
    public void PlaySound(string address, float volume = 1f)
    {
        if (address.Length > 0 && !Mute && world.Sound.Library.Find(address) is { } clip)
            world.Sound.Play(clip, volume).Group = SoundGroup.Interface;
    }

    /// <summary>A text of a layout: "@start/ageAdvice" names a text, anything else is English that may be translated
    /// under layout/.</summary>
    public string Translate(string text)
    {
        const string Own = "layout/";
        if (text.StartsWith('@'))
            return Translator?.Invoke(text[1..]) ?? text;
        string path = Own + text, found = Translator?.Invoke(path) ?? path;
        return found == path ? text : found;
    }

    /// <summary>Once before the next picture, however often it is asked for.</summary>
    internal void Later(object owner, Action action)
    {
        if (laterFor.Add(owner))
            later.Add(action);
    }

    internal void Step()
    {
        ReadInput();
        Timers.Step(world.Clock.RealDelta);
        Tweens.Step(world.Clock);
        // kept, or every frame would make them anew
        Playing.Each(stepTransition ??= t => t.Step(world.Clock.RealDelta), static t => t.Playing);
        Updating.Each(stepComponent ??= c =>
        {
            c.Scroll?.Advance(world.Clock.RealDelta);
            c.OnUpdate?.Invoke();
        }, static _ => true);
        DoLater();
    }

    protected internal override void Draw(Canvas canvas) { }

    protected override bool IsSolid => false;

    void DoLater()
    {
        while (later.Count > 0)
        {
            Action[] now = [.. later];
            later.Clear();
            laterFor.Clear();
            foreach (Action action in now)
            {
                try
                {
                    action();
                }
                catch (Exception x)
                {
                    Log.Error($"what {action.Method.DeclaringType?.Name} had put off failed: {x}");
                }
            }
        }
    }
}

/// <summary>Things that are stepped each frame and may come and go meanwhile.</summary>
sealed class StepList<T> where T : class
{
    readonly List<T?> all = [];

    public void Add(T thing)
    {
        if (!all.Contains(thing))
            all.Add(thing);
    }

    public void Remove(T thing)
    {
        int index = all.IndexOf(thing);
        if (index >= 0)
            all[index] = null;
    }

    public void Each(Action<T> step, Predicate<T> stays)
    {
        int count = all.Count;
        for (int i = 0; i < count; i++)
        {
            if (all[i] is not { } thing)
                continue;
            try
            {
                step(thing);
            }
            catch (Exception e)
            {
                Log.ErrorOnce($"a step of {thing} failed: {e}");
            }
            if (!stays(thing))
                all[i] = null;
        }
        all.RemoveAll(static t => t is null);
    }
}
