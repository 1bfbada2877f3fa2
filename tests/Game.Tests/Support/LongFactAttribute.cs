namespace Saltwing.Game.Tests;

/// <summary>Marks a test that takes many minutes and only runs with ./test --long.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LongFactAttribute : FactAttribute
{
    public LongFactAttribute()
    {
        if (Environment.GetEnvironmentVariable("SALTWING_LONG") != "1")
            Skip = "takes many minutes";
    }
}
