namespace Saltwing.Game.Tests;

public sealed class BusTests : IDisposable
{
    readonly GameSession session = new();
    readonly List<string> heard = [];

    public void Dispose() => session.World.Dispose();

    [Fact]
    public void BattleBusKeepsOneSignatureForEachName()
    {
        Callback<int> number = n => heard.Add($"int {n}");
        Messenger.AddEventListener("event", number);

        Assert.Throws<ListenerException>(() => Messenger.AddEventListener<float>("event", _ => { }));
        Assert.Throws<BroadcastException>(() => Messenger.BroadcastEvent("event", 1f));
        Assert.Throws<BroadcastException>(() => Messenger.BroadcastEvent("event", 1, 2));
        Assert.Throws<ListenerException>(() => Messenger.RemoveEventListener("other", number));
        Messenger.BroadcastEvent("event", 0);
        Assert.Equal(["int 0"], heard);

        // without listeners the name is free again
        Messenger.RemoveEventListener("event", number);
        Messenger.AddEventListener<float>("event", f => heard.Add($"float {f}"));
        Messenger.BroadcastEvent("event", 2f);
        Assert.Equal(["int 0", "float 2"], heard);
        Assert.Throws<BroadcastException>(() => Messenger.BroadcastEvent("nobody", MessengerMode.REQUIRE_LISTENER));
    }

    [Fact]
    public void BothBusesCallThoseWhoListenedWhenTheEventWasPosted()
    {
        BroadcastMsg lobby = BroadcastMsg.Instance;
        Callback second = () => heard.Add("second"), late = () => heard.Add("late");
        Callback first = () =>
        {
            heard.Add("first");
            Messenger.RemoveEventListener("event", second);
            Messenger.AddEventListener("event", late);
            lobby.RemoveEventListener(ReceiveMsg.REFESH_NICK, second);
            lobby.AddEventListener(ReceiveMsg.REFESH_NICK, late);
        };
        Messenger.AddEventListener("event", first);
        Messenger.AddEventListener("event", second);
        Messenger.BroadcastEvent("event");
        Assert.Equal(["first", "second"], heard);

        heard.Clear();
        lobby.AddEventListener("REFESH_NICK", first);
        lobby.AddEventListener("REFESH_NICK", second);
        lobby.BroadcastEvent(ReceiveMsg.REFESH_NICK);
        // the first round had left one late listener
        Assert.Equal(["late", "first", "second"], heard);
    }

    [Fact]
    public void AListenerAddedTwiceIsCalledTwiceAndLeavesOneByOne()
    {
        Callback listener = () => heard.Add("x");
        Messenger.AddEventListener("event", listener);
        Messenger.AddEventListener("event", listener);
        Messenger.BroadcastEvent("event");
        Messenger.RemoveEventListener("event", listener);
        Messenger.BroadcastEvent("event");
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void AComponentStopsListeningWhenItGoes()
    {
        var thing = new SceneObject("thing");
        Quiet component = thing.Add<Quiet>();
        component.Listen(FightConst.PLAYER_DEAD, () => heard.Add("battle"));
        component.ListenLobby<int>(ReceiveMsg.RECEIVE_CHIP_LEVELUP, id => heard.Add($"chip {id}"));
        Messenger.BroadcastEvent(FightConst.PLAYER_DEAD);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CHIP_LEVELUP, 7);
        thing.Destroy();
        Messenger.BroadcastEvent(FightConst.PLAYER_DEAD);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CHIP_LEVELUP, 8);
        Assert.Equal(["battle", "chip 7"], heard);
    }

    [Fact]
    public void NoTwoBattleEventsShareAName()
    {
        string[] names = new[] { typeof(FightConst), typeof(Constant), typeof(BattleEvents) }
            .SelectMany(t => t.GetFields()).Where(f => f.IsLiteral && f.FieldType == typeof(string))
            .Select(f => (string)f.GetRawConstantValue()!).ToArray();
        Assert.Equal(names.Length, names.Distinct().Count());
        Assert.True(names.Length > 140);
    }

    sealed class Quiet : Component;
}
