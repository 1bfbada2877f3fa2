namespace Saltwing.Content.Tables;

/// <summary>Whatever one column alone cannot say. A new rule is a method in a class of its theme, listed here.</summary>
static class Rules
{
    public static readonly Action<TableCheck>[] All = [];
}
