namespace Saltwing.Content;

public sealed record ContentError(string File, int Line, string Reason)
{
    /// <summary>As compilers say it, so that the build counts it as an error and editors lead to the line.</summary>
    public override string ToString() => Line > 0 ? $"{File}({Line}): error: {Reason}" : $"{File}: error: {Reason}";
}
