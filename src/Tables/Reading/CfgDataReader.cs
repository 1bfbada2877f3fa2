using System.Text;

namespace Saltwing.Tables;

/// <summary>Loads the text of a table by its name.</summary>
public static partial class CfgDataReader
{
    public static string ReadConfigText(string table) => Encoding.UTF8.GetString(ReadConfig(TableSet.Current, table));

    // Nothing in the game calls these two.
    public static string CipherTableName(string table) => TableSet.Current.Cipher.CipherName(table);

    public static string DecipherTableName(string name) => TableSet.Current.Cipher.DecipherName(name);

    /// <summary>Runs the loading of a table and adds its name to any error.</summary>
    internal static void Load(string table, Action load)
    {
        try
        {
            load();
        }
        catch (Exception error) when (error is not FileNotFoundException)
        {
            throw new InvalidDataException($"table {table} cannot be read: {error.Message}", error);
        }
    }

    internal static byte[] ReadConfig(TableSet set, string table) =>
        set.Cipher.Unpack(set.Source(set.Cipher.AssetPath(table))
            ?? throw new FileNotFoundException($"table {table} has no asset"));
}
