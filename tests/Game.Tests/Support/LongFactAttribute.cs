namespace Saltwing.Game.Tests;

/// <summary>For what takes many minutes: runs only with ./test --long.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LongFactAttribute : FactAttribute
{
    public LongFactAttribute()
    {
        if (Environment.GetEnvironmentVariable("SALTWING_LONG") != "1")
            Skip = "takes many minutes";
    }
}
