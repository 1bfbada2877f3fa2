namespace Saltwing.Content;

public sealed record ContentError(string File, int Line, string Reason)
{
    /// <summary>Formatted like a compiler error, so that the build counts it as one and editors can jump to the line.</summary>
    public override string ToString() => Line > 0 ? $"{File}({Line}): error: {Reason}" : $"{File}: error: {Reason}";
}
