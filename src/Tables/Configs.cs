namespace Saltwing.Tables;

/// <summary>
/// The containers and row classes of all tables: container X, row XData, each beside its manager. A new column
/// is a new field in the row class; a new table is a new file with these three classes and its content.
/// </summary>
public static partial class Configs;
