using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Lends markers to units. None is thrown away during a battle.</summary>
public sealed class TargetScreenInfoMgr : MonoSingleton<TargetScreenInfoMgr>
{
    const string Package = "FightPage";

    readonly Stack<TargetScreenInfo> free = [];
    UiComponent? container;

    /// <summary>In use.</summary>
    public List<TargetScreenInfo> Active { get; } = [];

    public MyPlaneBehaviour? myPlaneBehaviour { get; private set; }

    /// <summary>The layer of the battle page that holds the markers.</summary>
    public void Init(UiComponent markerLayer) => container = markerLayer;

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
