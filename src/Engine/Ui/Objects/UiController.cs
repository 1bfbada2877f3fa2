namespace Saltwing.Engine.Ui;

/// <summary>A switch between pages, on which the children of a component look different. The layout defines the differences.</summary>
public sealed class UiController(string name, params string[] pages)
{
    readonly List<UiGear> gears = [];
    UiListeners? changed;
    int selected;

    public string Name { get; } = name;

    public IReadOnlyList<string> Pages { get; } = pages;

    public UiComponent? Owner { get; internal set; }

    /// <summary>Raised after the page has changed, by the player or by code.</summary>
    public UiListeners OnChanged => changed ??= new UiListeners(Owner ?? UiObject.Root);

    public int SelectedIndex
    {
        get => selected;
        set
        {
            if (Turn(value))
                changed?.Fire();
        }
    }

    public string SelectedPage
    {
        get => selected < Pages.Count ? Pages[selected] : "";
        set => SelectedIndex = IndexOf(value);
    }

    /// <summary>Changes the page without telling listeners.</summary>
    public void SetQuietly(int page) => Turn(page);

    public int IndexOf(string page)
    {
        for (int i = 0; i < Pages.Count; i++)
        {
            if (Pages[i] == page)
                return i;
        }
        throw new ArgumentException($"controller {Name} has no page {page}; it has {string.Join(", ", Pages)}");
    }

    internal void Add(UiGear gear)
    {
        gears.Add(gear);
        gear.Apply(selected);
    }

    bool Turn(int page)
    {
        page = Math.Max(0, page);
        if (page == selected)
            return false;
        selected = page;
        foreach (UiGear gear in gears)
            gear.Apply(page);
        return true;
    }
}

/// <summary>Effect of a controller's pages on one property of an object.</summary>
abstract class UiGear
{
    public abstract void Apply(int page);
}

/// <summary>Shows an object on some pages only.</summary>
sealed class PageFilter(UiObject thing, int[] pages) : UiGear
{
    bool hides;

    public override void Apply(int page)
    {
        bool hide = !pages.Contains(page);
        if (hide == hides)
            return;
        hides = hide;
        thing.HideByPage(hide);
    }
}

/// <summary>Sets properties on some pages and restores the values of the layout on all others.</summary>
sealed class PageValue(Dictionary<int, Action> set, Action reset) : UiGear
{
    public override void Apply(int page) => (set.GetValueOrDefault(page) ?? reset)();
}

/// <summary>Selects a tab on its own page.</summary>
sealed class PageTab(UiButton button, int own) : UiGear
{
    public override void Apply(int page) => button.Selected = page == own;
}
