using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Lends markers to units. None is thrown away during a battle.</summary>
public sealed class TargetScreenInfoMgr : MonoSingleton<TargetScreenInfoMgr>
{
    const string Package = "FightPage";

    readonly Stack<TargetScreenInfo> free = [];
    UiComponent? container;
    MarkerRoom? room;

    /// <summary>In use.</summary>
    public List<TargetScreenInfo> Active { get; } = [];

    public MyPlaneBehaviour? myPlaneBehaviour { get; private set; }

    /// <param name="markerLayer">the layer of the battle page that holds the markers</param>
    /// <param name="panels">parts of the page on which no marker may stand</param>
    public void Init(UiComponent markerLayer, params IReadOnlyList<UiObject> panels) => (container, room) = (markerLayer, new MarkerRoom(panels));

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

    protected override void Created() =>
        this.Listen<SceneObject>(FightConst.PLAYER_CREATED, plane => myPlaneBehaviour = plane.Get<MyPlaneBehaviour>());

    protected override void OnLateUpdate() => room?.Share(Active);

    /// <summary>Without a battle page units still have markers, which nobody sees.</summary>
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
