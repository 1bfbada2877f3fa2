namespace Saltwing.Game;

/// <summary>The player's identity and the address of the game server. A login sends it before the old player's data is dropped, so
/// it must not be a <see cref="ServerState{T}"/>.</summary>
public sealed class BasicLoginProxy : Singleton<BasicLoginProxy>
{
    public MSG_QX_LOGIN_USER_OPENID_R _msg_qx_login_user_openid_r = new();
    public void ReceiveLoginUserOpenid(MSG_QX_LOGIN_USER_OPENID_R answer) => _msg_qx_login_user_openid_r = answer;
}
