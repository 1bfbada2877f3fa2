namespace Saltwing.Game;

/// <summary>What the login server last said.</summary>
public sealed class BasicLoginProxy : ServerState<BasicLoginProxy>
{
    public MSG_QX_LOGIN_USER_OPENID_R msg_qx_login_user_openid_r = new();
}
