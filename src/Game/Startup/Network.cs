namespace Saltwing.Game;

/// <summary>Creates the object that keeps the game connected to its servers. It lives through all scenes and is
/// made before the first one that needs a player.</summary>
public static class Network
{
    public static void Begin()
    {
        if (TcpManager.Exist)
            return;
        var link = new SceneObject("Network");
        link.Add<DontDestroy>();
        link.Add<TcpManager>();
        link.Add<PhonePlatform>();
        link.Add<EventNotifyLogic>();
    }
}
