using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>Messages of the running request. They wait until its changes are on the disk.</summary>
public sealed class Outbox
{
    private readonly List<(Link Link, BasicMsgStruct Message)> posted = [];

    public void Post(Link link, BasicMsgStruct message) => posted.Add((link, message));

    public void Deliver()
    {
        foreach ((Link link, BasicMsgStruct message) in posted)
            link.Write(message);
        foreach ((Link link, _) in posted)
            link.Flush();
        posted.Clear();
    }

    public void Drop() => posted.Clear();
}
