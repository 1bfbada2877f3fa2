using System.Runtime.CompilerServices;

namespace Saltwing.Tables;

/// <summary>
/// Manages one table. T is the manager class itself, V the container class, which has the name of the table.
/// Each <see cref="TableSet"/> has one instance, which is loaded when it is first used. Rows are shared, so do not change them.
/// </summary>
public abstract class ConfigDataMgr<T, V>
    where T : ConfigDataMgr<T, V>, new()
    where V : TableData, new()
{
    static readonly int slot = TableSet.NewSlot();

    /// <summary>Content of the table, empty until it has loaded.</summary>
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

    /// <summary>Loads the table at once, or adds the loading to the queue of the table set.</summary>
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
