/*
 * Checks the two event buses, Messenger for the battle and BroadcastMsg for the lobby. Listeners
 * write into the list heard, so a test can compare both who was called and in which order. The
 * session must exist before the buses are used, and a new one for each test keeps listeners from
 * leaking into the next.
 */
namespace Saltwing.Game.Tests;

public sealed class BusTests : IDisposable
{
    readonly GameSession session = new();
    readonly List<string> heard = [];

    /// <summary>
    /// The three events share one name and differ only in their type, which is what the first test
    /// needs to provoke a conflict.
    /// </summary>
    static readonly Event Plain = new("event");
    static readonly Event<int> Number = new("event");
    static readonly Event<float> Share = new("event");

    public void Dispose() => session.World.Dispose();

    [Fact]
    public void BattleBusKeepsOneSignatureForEachName()
    {
        Callback<int> number = n => heard.Add($"int {n}");
        Messenger.AddEventListener(Number, number);

        // The name belongs to the int listener now, so adding or sending with another signature
        // throws. Removing throws too when the name has no listener, even if the callback is known
        // under another name. The broadcast that follows shows that these failures have left the
        // first listener in place.
        Assert.Throws<ListenerException>(() => Messenger.AddEventListener(Share, _ => { }));
        Assert.Throws<BroadcastException>(() => Messenger.BroadcastEvent(Share, 1f));
        Assert.Throws<BroadcastException>(() => Messenger.BroadcastEvent(new Event<int, int>("event"), 1, 2));
        Assert.Throws<ListenerException>(() => Messenger.RemoveEventListener(new Event<int>("other"), number));
        Messenger.BroadcastEvent(Number, 0);
        Assert.Equal(["int 0"], heard);

        // when there are no listeners left, the name can be used with another type
        Messenger.RemoveEventListener(Number, number);
        Messenger.AddEventListener(Share, f => heard.Add($"float {f}"));
        Messenger.BroadcastEvent(Share, 2f);
        Assert.Equal(["int 0", "float 2"], heard);
        Assert.Throws<BroadcastException>(() => Messenger.BroadcastEvent(new Event("nobody"), MessengerMode.REQUIRE_LISTENER));
    }

    [Fact]
    public void BothBusesCallThoseWhoListenedWhenTheEventWasPosted()
    {
        BroadcastMsg lobby = BroadcastMsg.Instance;
        Callback second = () => heard.Add("second"), late = () => heard.Add("late");
        // This listener changes both buses while an event is being sent. The one it removes must
        // still be called this time, and the one it adds must wait for the next event.
        Callback first = () =>
        {
            heard.Add("first");
            Messenger.RemoveEventListener(Plain, second);
            Messenger.AddEventListener(Plain, late);
            lobby.RemoveEventListener(ReceiveMsg.REFESH_NICK, second);
            lobby.AddEventListener(ReceiveMsg.REFESH_NICK, late);
        };
        Messenger.AddEventListener(Plain, first);
        Messenger.AddEventListener(Plain, second);
        Messenger.BroadcastEvent(Plain);
        Assert.Equal(["first", "second"], heard);

        heard.Clear();
        // Listening by the plain string and sending by the constant must meet in the same event.
        lobby.AddEventListener("REFESH_NICK", first);
        lobby.AddEventListener("REFESH_NICK", second);
        lobby.BroadcastEvent(ReceiveMsg.REFESH_NICK);
        // the first event has already added one late listener
        Assert.Equal(["late", "first", "second"], heard);
    }

    /// <summary>
    /// Two entries give two calls, and after one removal a single call is left: 2 + 1 = 3.
    /// </summary>
    [Fact]
    public void AListenerAddedTwiceIsCalledTwiceAndLeavesOneByOne()
    {
        Callback listener = () => heard.Add("x");
        Messenger.AddEventListener(Plain, listener);
        Messenger.AddEventListener(Plain, listener);
        Messenger.BroadcastEvent(Plain);
        Messenger.RemoveEventListener(Plain, listener);
        Messenger.BroadcastEvent(Plain);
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
        // Destroying the object has to end both subscriptions of its component. The events after
        // it, one on each bus, must leave no trace in the list.
        thing.Destroy();
        Messenger.BroadcastEvent(FightConst.PLAYER_DEAD);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CHIP_LEVELUP, 8);
        Assert.Equal(["battle", "chip 7"], heard);
    }

    [Fact]
    public void NoTwoBattleEventsShareAName()
    {
        // Gathers the names through reflection: a field counts with its own value if that is a
        // string, otherwise with its Name property, and anything else is dropped. The lower limit
        // on the number keeps the test from passing when nothing is found.
        string[] names = new[] { typeof(FightConst), typeof(Constant), typeof(BattleEvents) }
            .SelectMany(t => t.GetFields()).Select(f => f.GetValue(null)!)
            .Select(value => value as string ?? value.GetType().GetProperty("Name")?.GetValue(value) as string).OfType<string>().ToArray();
        Assert.Equal(names.Length, names.Distinct().Count());
        Assert.True(names.Length > 140);
    }

    sealed class Quiet : Component;
}
