using System.Runtime.CompilerServices;

namespace Saltwing.Tables;

/// <summary>
/// Holds one table: T is the manager itself, V the table's container, whose name is the table's.
/// One instance a <see cref="TableSet"/>, made and loaded on first use. Rows are shared: read, never change.
/// </summary>
public abstract class ConfigDataMgr<T, V>
    where T : ConfigDataMgr<T, V>, new()
    where V : TableData, new()
{
    static readonly int slot = TableSet.NewSlot();

    /// <summary>Empty until the table has loaded.</summary>
    public V tableData = new();

    protected TableSet Set { get; private set; } = null!;

    public static bool HasInstance => TableSet.Current[slot] is not null;

    public static T Instance
    {
        get
        {
            TableSet set = TableSet.Current;
            if (set[slot] is { } found)
                return Unsafe.As<T>(found);
            T made = Create(set);
            made.LoadTable();
            return made;
        }
    }

    public static T GetInst() => Instance;

    /// <summary>Loads the table at once, or hands the load to the set's queue.</summary>
    public static void InitTable(bool sync)
    {
        TableSet set = TableSet.Current;
        T manager = set[slot] as T ?? Create(set);
        if (sync)
            manager.LoadTable();
        else
            set.Queue(manager.LoadTable);
    }

    public void LoadTable() => CfgDataReader.Load(typeof(V).Name, LoadTableData);

    protected virtual void LoadTableData() => tableData = TableData.Parse<V>(Set);

    static T Create(TableSet set)
    {
        var manager = new T { Set = set };
        set[slot] = manager;
        return manager;
    }
}
