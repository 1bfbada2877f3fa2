namespace Saltwing.Content.Tables;

/// <summary>One row of a table while rules look at it.</summary>
readonly record struct RowCheck(SourceTable Table, string Id)
{
    /// <summary>An error at a cell unless the condition holds.</summary>
    public void Needs(bool holds, string column, string reason)
    {
        if (!holds)
            Table.Error(Id, column, reason);
    }
}
