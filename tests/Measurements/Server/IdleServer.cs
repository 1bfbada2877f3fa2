namespace Saltwing.Measurements;

/// <summary>What a server costs while nobody plays: hosts leave it running.</summary>
public sealed class IdleServer : Measurement
{
    const int SecondsToSettle = 10, Seconds = 10;

    public override string Name => "server, nobody there";
    public override string Unit => "% of a core";
    public override double Limit => 0.5;
    public override int Runs => 1;

    public override double Run()
    {
        using var server = new MeasuredServer();
        Thread.Sleep(TimeSpan.FromSeconds(SecondsToSettle));
        double before = server.ProcessorSeconds;
        Thread.Sleep(TimeSpan.FromSeconds(Seconds));
        return (server.ProcessorSeconds - before) / Seconds * 100;
    }
}
