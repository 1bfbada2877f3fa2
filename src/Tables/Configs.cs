namespace Saltwing.Tables;

/// <summary>
/// Container and row classes of all tables. Table X has the container X and the row class XData, in the same file as its manager.
/// A new column needs a new field in the row class; a new table needs a file with these three classes, and its content.
/// </summary>
public static partial class Configs;
