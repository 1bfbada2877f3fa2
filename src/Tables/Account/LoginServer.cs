namespace Saltwing.Tables;

partial class Configs
{
    public class LoginServer : RowMap<LoginServerData>;

    public class LoginServerData
    {
        public int id;
        public string url = "";
        [Limits(1, 65535)] public int port;
    }
}

/// <summary>The servers for logins. The connection reads the list each time it connects.</summary>
public class LoginServerMgr : ConfigDataMgr<LoginServerMgr, Configs.LoginServer>
{
    /// <summary>Replaces the list by the answer of the web service.</summary>
    public void SetLoginServers(Configs.LoginServer list) => tableData = list;
}
