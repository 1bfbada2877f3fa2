using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Dots and arrows of the units.</summary>
public sealed partial class RadarMap
{
    // Dead units keep their entry, without an item.
    readonly Dictionary<int, RadarMapItem?> itemOfUnit = [];
    readonly Dictionary<int, ScreenRadarItem?> arrowOfUnit = [];
    ItemPool<RadarMapItem> mapItems = new(static () => throw new InvalidOperationException("the radar has no panel yet"));
    ItemPool<ScreenRadarItem> screenItems = null!;
    ItemPool<MissileRadarItem> missileItems = null!;

    public IReadOnlyList<RadarMapItem> Items => mapItems.Active;

    /// <summary>Warnings of the missiles that follow the player.</summary>
    public IReadOnlyList<MissileRadarItem> Missiles => radarPanel is null ? [] : missileItems.Active;

    /// <summary>Arrows to all units. Those to units on the screen are hidden.</summary>
    internal IReadOnlyList<ScreenRadarItem> Arrows => radarPanel is null ? [] : screenItems.Active;

    public ScreenRadarItem? GetScreenRadarItem(int unitId) => arrowOfUnit.GetValueOrDefault(unitId);

    public RadarMapItem? GetMapItem(int unitId) => itemOfUnit.GetValueOrDefault(unitId);

    /// <summary>Marks a discovered unit, which keeps its colour at any distance.</summary>
    public void SetIsSelceted(int unitId, bool on) => GetMapItem(unitId)?.SetSelected(on);

    internal void UnSpawn(RadarMapItem item)
    {
        if (!mapItems.Return(item))
            return;
        // the dot will show another unit: the old one must not hide it later
        itemOfUnit[item.UnitId] = null;
        item.Leave();
    }

    void ScreenRadarUnSpawn(ScreenRadarItem arrow)
    {
        if (screenItems.Return(arrow))
            arrow.Hide(true);
    }

    internal void MissileRadarUnSpawn(MissileRadarItem item)
    {
        if (missileItems.Return(item))
            item.Hide(true);
    }

    void MakePools(FightPage.RadarPanel panel, UiComponent screenLayer)
    {
        mapItems = new(() => new RadarMapItem(this, Put(FightPage.RadarDot.CreateInstance(), panel.itemLayer), panel.rangeImage.Size / mapScaleDivisor));
        screenItems = new(() => new ScreenRadarItem(Put(FightPage.EdgeIndicator.CreateInstance(), screenLayer)));
        missileItems = new(() => new MissileRadarItem(this, Put(FightPage.MissileIndicator.CreateInstance(), screenLayer, below: true),
            Put(new UiImage { Look = "threat", Size = new Vector2(34f), Colour = Palette.Threat }, screenLayer)));
    }

    /// <param name="below">draws it below everything else on the layer</param>
    static T Put<T>(T view, UiComponent layer, bool below = false) where T : UiObject
    {
        layer.AddChild(view, below ? 0 : layer.Children.Count);
        view.Position = (layer.Size - view.Size) / 2f;
        return view;
    }

    void OnUnitAdded(UnitWrap unit, PlayerType side)
    {
        if (radarPanel is null)
            return;
        // a unit that changes sides gets a new dot and a new arrow
        Forget(unit.Object.Id);
        ScreenRadarSpawn(Spawn(unit.Object, unit.unitAction.unitType, side, unit.unitAction.planeType), unit);
    }

    RadarMapItem Spawn(SceneObject thing, UnitType type, PlayerType side, PlaneType planeType)
    {
        RadarMapItem item = mapItems.Take();
        item.SetData(playerSource, thing, type, side, planeType);
        itemOfUnit[thing.Id] = item;
        return item;
    }

    void ScreenRadarSpawn(RadarMapItem item, UnitWrap unit)
    {
        ScreenRadarItem arrow = screenItems.Take();
        arrow.View.Parent!.MoveToTop(arrow.View);
        arrow.SetData(playerSource, unit.Object, item, unit.unitAction.planeType);
        arrowOfUnit[unit.Object.Id] = arrow;
    }

    void OnMissileLaunched(SceneObject missile, PlayerType side)
    {
        if (radarPanel is null)
            return;
        Forget(missile.Id);
        RadarMapItem item = Spawn(missile, UnitType.Missile, side, PlaneType.Fighter);
        if (side == PlayerType.Enemy)
            MissileRadarSpawn(item, missile);
    }

    void MissileRadarSpawn(RadarMapItem item, SceneObject missile) => missileItems.Take().SetData(playerSource, missile, item);

    void OnMissileLost(SceneObject missile)
    {
        IReadOnlyList<MissileRadarItem> all = Missiles;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Missile != missile)
                continue;
            all[i].UnTargetPlayer();
            return;
        }
    }

    void OnUnitInvisibleChanged(SceneObject unit, bool invisible)
    {
        GetMapItem(unit.Id)?.Invisible(invisible);
        GetScreenRadarItem(unit.Id)?.Invisible(invisible);
    }

    void Forget(int id)
    {
        if (itemOfUnit.GetValueOrDefault(id) is { } item)
            UnSpawn(item);
        if (arrowOfUnit.GetValueOrDefault(id) is { } arrow)
        {
            ScreenRadarUnSpawn(arrow);
            arrowOfUnit[id] = null;
        }
    }

    void SetSource(SceneObject? player)
    {
        playerSource = player;
        if (radarPanel is null)
            return;
        mapItems.Active.ForEach(item => item.SetSrcTF(player));
        screenItems.Active.ForEach(item => item.SetSrcTF(player));
        if (player is null)
            missileItems.Active.ForEach(item => item.SetSrcTF(null));
    }

    /// <summary>Updates the dots from the last to the first, because a dot may remove itself from the list.</summary>
    void StepItems()
    {
        for (int i = mapItems.Active.Count - 1; i >= 0; i--)
            mapItems.Active[i].MyUpdate();
        if (TimeEx.IsPaused)
            return;
        for (int i = screenItems.Active.Count - 1; i >= 0; i--)
            screenItems.Active[i].MyUpdate(Clock.Delta);
        SortArrows(screenItems.Active);
        for (int i = missileItems.Active.Count - 1; i >= 0; i--)
            missileItems.Active[i].MyUpdate();
    }

    /// <summary>Draws arrows to nearer units above the others, and the one to the player's target on top. Each frame changes only neighbours.</summary>
    static void SortArrows(List<ScreenRadarItem> arrows)
    {
        // two planes that fly side by side must not change places all the time
        const float Clearly = 1.1f;
        for (int i = 1; i < arrows.Count; i++)
        {
            (ScreenRadarItem below, ScreenRadarItem above) = (arrows[i - 1], arrows[i]);
            if (below.Depth * Clearly >= above.Depth)
                continue;
            (arrows[i - 1], arrows[i]) = (above, below);
            UiComponent layer = above.View.Parent!;
            layer.SetChildIndex(above.View, layer.GetChildIndex(below.View));
        }
    }
}
