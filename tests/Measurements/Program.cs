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

string wanted = string.Join(' ', args);
bool over = false;
int found = 0;

Measurement[] all = [.. typeof(Measurement).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Measurement)) && !t.IsAbstract)
    .OrderBy(t => t.Name, StringComparer.Ordinal).Select(static t => (Measurement)Activator.CreateInstance(t)!)];
foreach (Measurement measurement in all)
{
    if (!measurement.Name.Contains(wanted, StringComparison.OrdinalIgnoreCase))
        continue;
    found++;
    double best = double.PositiveInfinity;
    for (int run = 0; run < measurement.Runs; run++)
        best = Math.Min(best, measurement.Run());
    bool good = best <= measurement.Limit;
    over |= !good;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{measurement.Name,-32} {best,10:0.###} {measurement.Unit,-13} {measurement.Limit,8:0.###}  {(good ? "ok" : "OVER")}"));
}

if (found == 0)
{
    IEnumerable<string> names = all.Select(static measurement => measurement.Name);
    Console.Error.WriteLine($"nothing is measured under the name {wanted}. There are:\n{string.Join('\n', names)}");
    return 2;
}
return over ? 1 : 0;
