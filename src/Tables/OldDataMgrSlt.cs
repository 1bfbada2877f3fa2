/*
 * Keeps one manager of each type T per table set. Instance returns the one in the current set, or
 * has InitTable create and load it first.
 */
using System.Runtime.CompilerServices;

namespace Saltwing.Tables;

/// <summary>Base class of the two managers whose tables have a different format. They always load at once.</summary>
public abstract class OldDataMgrSlt<T> where T : OldDataMgrSlt<T>, new()
{
    /// <summary>
    /// A static field of a generic class exists once per T, so each manager type has its own slot.
    /// </summary>
    static readonly int slot = TableSet.NewSlot();

    protected TableSet Set { get; private set; } = null!;

    public static bool HasInstance => TableSet.Current[slot] is not null;

    public static T Instance
    {
        get
        {
            if (TableSet.Current[slot] is { } found)
                return Unsafe.As<T>(found);
            InitTable();
            return Unsafe.As<T>(TableSet.Current[slot]!);
        }
    }

    public static T GetInst() => Instance;

    public static void InitTable()
    {
        TableSet set = TableSet.Current;
        // An existing manager is kept and loaded again, so references to it stay valid.
        if (set[slot] is not T manager)
            set[slot] = manager = new T { Set = set };
        manager.LoadTable();
    }

    public void LoadTable() => CfgDataReader.Load(typeof(T).Name, LoadTableData);

    protected abstract void LoadTableData();
}
