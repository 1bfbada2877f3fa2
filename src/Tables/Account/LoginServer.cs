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

/// <summary>The servers that a login may go to; the transport reads them here each time it connects.</summary>
public class LoginServerMgr : ConfigDataMgr<LoginServerMgr, Configs.LoginServer>
{
    /// <summary>Takes the list that the web endpoint answered with.</summary>
    public void SetLoginServers(Configs.LoginServer list) => tableData = list;
}
