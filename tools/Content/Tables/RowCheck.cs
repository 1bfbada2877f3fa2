namespace Saltwing.Content.Tables;

/// <summary>A row of a table that is being checked.</summary>
readonly record struct RowCheck(SourceTable Table, string Id)
{
    /// <summary>Reports an error at a cell if the condition is false.</summary>
    public void Needs(bool holds, string column, string reason)
    {
        if (!holds)
            Table.Error(Id, column, reason);
    }
}
