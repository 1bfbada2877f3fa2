namespace Saltwing.Game.Tests;

/// <summary>For games that find their server at an address of its own on this machine.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RelayFactAttribute : FactAttribute
{
    public RelayFactAttribute()
    {
        if (OperatingSystem.IsMacOS())
            Skip = "macOS answers at 127.0.0.1 only";
    }
}
