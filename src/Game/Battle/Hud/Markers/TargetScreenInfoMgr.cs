using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Pool of markers. Markers of lost units are reused during the whole battle.</summary>
public sealed class TargetScreenInfoMgr : MonoSingleton<TargetScreenInfoMgr>
{
    const string Package = "FightPage";

    readonly Stack<TargetScreenInfo> free = [];
    UiComponent? container;
    MarkerRoom? room;

    /// <summary>Markers in use.</summary>
    public List<TargetScreenInfo> Active { get; } = [];

    public MyPlaneBehaviour? myPlaneBehaviour { get; private set; }

    /// <param name="markerLayer">the layer of the battle page that holds the markers</param>
    /// <param name="texts">texts of the mission and of its dialogue, which no part of a marker may cover</param>
    /// <param name="news">short messages, which frames may cover but texts may not</param>
    /// <param name="panels">parts of the page on which no marker may stand</param>
    public void Init(UiComponent markerLayer, IReadOnlyList<UiObject> texts, IReadOnlyList<UiObject> news, params IReadOnlyList<UiObject> panels) =>
        (container, room) = (markerLayer, new MarkerRoom(texts, news, panels));

    public TargetScreenInfo Spawn()
    {
        if (!free.TryPop(out TargetScreenInfo? marker))
        {
            UiComponent home = Container;
            FightPage.TargetMarker component = FightPage.TargetMarker.CreateInstance();
            home.AddChild(component);
            marker = component.GetOrAdd<TargetScreenInfo>();
            marker.Init(component);
        }
        marker.Object.Active = true;
        Active.Add(marker);
        return marker;
    }

    public void UnSpawn(TargetScreenInfo marker)
    {
        if (!Active.Remove(marker))
            return;
        marker.Object.Active = false;
        free.Push(marker);
    }

    public override void Release()
    {
        Active.Clear();
        free.Clear();
    }

    /// <summary>Finds a unit's marker. A loop instead of a search with a lambda, because each lock and each hit calls it, and a lambda
    /// would be garbage.</summary>
    public TargetScreenInfo? Of(SceneObject unit)
    {
        foreach (TargetScreenInfo marker in Active)
        {
            if (marker.Target == unit)
                return marker;
        }
        return null;
    }

    protected override void Created()
    {
        this.Listen(FightConst.PLAYER_CREATED, plane => myPlaneBehaviour = plane.Get<MyPlaneBehaviour>());
        this.Listen(FightConst.UNIT_ADDED, (unit, _) => Add(unit.unitAction));
        this.Listen(FightConst.UNIT_DEAD, unit => Remove(unit.Object));
        this.Listen<UnitChanged>(change => Of(change.Unit.Object)?.Read(change.Unit));
        this.Listen<LockChanged>(change => Of(change.Target.Object)?.Read(change));
        this.Listen<TargetChosen>(chosen =>
        {
            foreach (TargetScreenInfo marker in Active)
                marker.Choose(marker.Target == chosen.Unit);
        });
        this.Listen<DiscoveryChanged>(change => Of(change.Target.Object)?.Read(change));
    }

    void Add(UnitBehaviour unit)
    {
        Remove(unit.Object);
        TargetScreenInfo marker = Spawn();
        marker.SetInfo(unit.Object, unit.playerType, unit.GetMarkerName(), unit.specificType, unit.unitType, false);
        marker.radarItem = RadarMap.Instance.GetScreenRadarItem(unit.Object.Id);
        marker.SetBlood(1f);
        marker.SetShield(0f);
        marker.SetTeamBuff(unit.teamBuffs);
    }

    void Remove(SceneObject unit)
    {
        if (Of(unit) is { } marker)
            UnSpawn(marker);
    }

    protected override void OnLateUpdate() => room?.Share(Active);

    /// <summary>Layer that holds the markers. Without a battle page it is a component outside of the screen.</summary>
    UiComponent Container
    {
        get
        {
            if (container is null)
            {
                _ = UIWindowManager.Instance;
                UIWindowManager.LoadPackage(Package, new AssetMgrBase());
                container = new UiComponent { Name = "markers" };
            }
            return container;
        }
    }
}
