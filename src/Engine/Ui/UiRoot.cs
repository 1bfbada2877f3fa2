using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Root of everything on the screen. It is at least 1280×720 logical pixels large, and wider or higher when the window has another shape.</summary>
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

    /// <summary>Physical pixels per logical pixel.</summary>
    public float PixelScale { get; private set; } = 1f;

    /// <summary>Text measurement, the same with and without a window.</summary>
    public ITextMeasure Measure
    {
        get => measure ??= PlainMeasure.Best(world);
        set => measure = value;
    }
    ITextMeasure? measure;

    /// <summary>True when the interface plays no new sounds.</summary>
    public bool Mute { get; set; }

    /// <summary>Sound of buttons without a sound of their own.</summary>
    public string ButtonSound { get; set; } = "";

    /// <summary>Finds a text in the player's language by its path. Returns the path itself when there is none.</summary>
    public Func<string, string>? Translator { get; set; }

    public Clipboard Clipboard { get; set; } = new();

    public override bool IsOnStage => true;

    public override Matrix3x2 Matrix => Matrix3x2.Identity;

    internal double Now => world.Clock.RealTime;

    internal SceneObject OffStage { get; }

    internal SceneObject OnStage { get; }

    internal StepList<UiComponent> Updating { get; } = new();

    internal StepList<UiTransition> Playing { get; } = new();

    /// <summary>Adapts to the size of the window. The shorter side, relative to 1280×720, determines the scale; the other side gets more room.</summary>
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

    /// <summary>Plays a sound of the interface.</summary>
    public void PlaySound(string address, float volume = 1f)
    {
        if (address.Length > 0 && !Mute && world.Sound.Library.Find(address) is { } clip)
            world.Sound.Play(clip, volume).Group = SoundGroup.Interface;
    }

    /// <summary>Translates a text of a layout. "@start/ageAdvice" is the path of a text; anything else is English, with its translation under
    /// layout/.</summary>
    public string Translate(string text)
    {
        const string Own = "layout/";
        if (text.StartsWith('@'))
            return Translator?.Invoke(text[1..]) ?? text;
        string path = Own + text, found = Translator?.Invoke(path) ?? path;
        return found == path ? text : found;
    }

    /// <summary>Runs an action once before the next frame is drawn, however often its owner requests it.</summary>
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
        // the delegates are kept, so that a frame allocates nothing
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

/// <summary>Objects that are updated in every frame. They may be added and removed during the update.</summary>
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
