namespace Saltwing.Game.Tests;

/// <summary>Marks a test in which games find their server at another address of this machine.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RelayFactAttribute : FactAttribute
{
    public RelayFactAttribute()
    {
        if (OperatingSystem.IsMacOS())
            Skip = "macOS answers at 127.0.0.1 only";
    }
}
