namespace Saltwing.Game;

/// <summary>Who the player is, and where his game server is. It tells of the player who logs in, so it stays when the last one goes.</summary>
public sealed class BasicLoginProxy : Singleton<BasicLoginProxy>
{
    public MSG_QX_LOGIN_USER_OPENID_R _msg_qx_login_user_openid_r = new();
    public void ReceiveLoginUserOpenid(MSG_QX_LOGIN_USER_OPENID_R answer) => _msg_qx_login_user_openid_r = answer;
}
