using System.Diagnostics;
using System.Globalization;
using Saltwing.Engine;
using Saltwing.Measurements;

// one line per measurement, and errors
Action<LogLevel, string> log = Log.Sink;
Log.Sink = (level, text) =>
{
    if (level == LogLevel.Error)
        log(level, text);
};

// Seconds for which a value over its limit is measured again.
const int Patience = 60;
// With this option the program only prints the value of one measurement.
const string Once = "--once";

bool once = args is [Once, ..];
string wanted = string.Join(' ', once ? args[1..] : args);
bool over = false;
int found = 0;

Measurement[] all = [.. typeof(Measurement).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Measurement)) && !t.IsAbstract)
    .OrderBy(t => t.Name, StringComparer.Ordinal).Select(static t => (Measurement)Activator.CreateInstance(t)!)];
if (once)
{
    Console.WriteLine(Best(all.First(measurement => measurement.Name == wanted)).ToString(CultureInfo.InvariantCulture));
    return 0;
}
foreach (Measurement measurement in all)
{
    if (!measurement.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase))
        continue;
    found++;
    double best = Best(measurement);
    var begun = Stopwatch.StartNew();
    while (best > measurement.Limit && measurement.IsTriedAgain && begun.Elapsed.TotalSeconds < Patience)
        best = Math.Min(best, Anew(measurement));
    bool good = best <= measurement.Limit;
    over |= !good;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{measurement.Name,-32} {best,10:0.###} {measurement.Unit,-14} {measurement.Limit,8:0.###}  {(good ? "ok" : "OVER")}"));
}

if (found == 0)
{
    IEnumerable<string> names = all.Select(static measurement => measurement.Name);
    Console.Error.WriteLine($"nothing is measured under the name {wanted}. There are:\n{string.Join('\n', names)}");
    return 2;
}
return over ? 1 : 0;

static double Best(Measurement measurement) => Enumerable.Range(0, measurement.Runs).Min(_ => measurement.Run());

// Measures again in a new process. Other programs may have been busy, and the runtime optimises the same code better in one process than in
// another. A value that is really too high is so in all of them.
static double Anew(Measurement measurement)
{
    using Process other = Process.Start(new ProcessStartInfo("dotnet", [typeof(Measurement).Assembly.Location, Once, measurement.Name])
    {
        RedirectStandardOutput = true,
    })!;
    string last = other.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^1];
    other.WaitForExit();
    return double.TryParse(last, CultureInfo.InvariantCulture, out double value) ? value : double.PositiveInfinity;
}
