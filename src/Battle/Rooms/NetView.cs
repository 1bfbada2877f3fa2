/*
 * Keeps a table per session from number to view, through which a number in a room event is turned
 * into an object of this machine.
 */
namespace Saltwing.Battle;

/// <summary>Number that identifies the same object on all machines of a battle.</summary>
public sealed class NetView : Component
{
    sealed class Known : Dictionary<int, NetView>;

    int number;

    public int ViewId
    {
        get => number;
        set
        {
            Forget();
            number = value;
            if (value != 0)
                Session.Get<Known>()[value] = this;
        }
    }

    public static IEnumerable<NetView> All => Session.Get<Known>().Values;

    public static NetView? Find(int number) => Session.Get<Known>().GetValueOrDefault(number);

    protected override void OnRelease() => Forget();

    void Forget()
    {
        // Another view may have taken this number since, and its entry must stay.
        if (Find(number) == this)
            Session.Get<Known>().Remove(number);
    }
}
