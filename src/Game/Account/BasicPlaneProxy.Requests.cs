/*
 * Sends the player's loadout changes to the server through TcpManager. Nothing changes locally at
 * that moment: planeCfgDataDic and curEquipedPlaneData keep their old records until the server
 * sends a new one, which ReceivePlaneCfgData stores. Callers fill in the request themselves,
 * except when choosing the loadout for battle, where the slot's position is enough.
 */
namespace Saltwing.Game;

/// <summary>Requests that change a loadout. An id of 0 empties a pylon or the slot of a manoeuvre.</summary>
public sealed partial class BasicPlaneProxy
{
    /// <summary>Selects the loadout for battles.</summary>
    public void SendPlaneCfgSetEqup(int slot) => TcpManager.SendMsg(new MSG_QX_PLANE_CFG_SET_EQUP { nPos = slot });

    public void SendPlaneSetTzid(MSG_QX_PLANE_SET_TZID request) => TcpManager.SendMsg(request);

    public void SendPlaneUseItemLevel(MSG_QX_PLANE_USE_ITEM_LEVEL request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetPlane(MSG_QX_PLANE_CFG_SET_PLANE request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetMisid(MSG_QX_PLANE_CFG_SET_MISID request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetCanid(MSG_QX_PLANE_CFG_SET_CANID request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetManact(MSG_QX_PLANE_CFG_SET_MANACT request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetSpecid(MSG_QX_PLANE_CFG_SET_SPECID request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetChippage(MSG_QX_PLANE_CFG_SET_CHIPPAGE request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetNick(MSG_QX_PLANE_CFG_SET_NICK request) => TcpManager.SendMsg(request);

    /// <summary>
    /// On success ReceivePlaneCfgUnlock passes the position of the slot on to the screens.
    /// </summary>
    public void SendPlaneCfgUnlock(MSG_QX_PLANE_CFG_UNLOCK request) => TcpManager.SendMsg(request);

    public void SendPlaneCfgSetSkin(MSG_QX_PLANE_CFG_SET_SKIN request) => TcpManager.SendMsg(request);
}
