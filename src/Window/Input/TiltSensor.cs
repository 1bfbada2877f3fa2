using System.Globalization;
using System.Numerics;

namespace Saltwing.Window;

/// <summary>Asks the accelerometer of a tablet or a convertible which way is down. Linux shows it as files, and one answer may take
/// some hundredths of a second, so a thread of its own waits for it.</summary>
public sealed class TiltSensor : IDisposable
{
    sealed record Reading(Vector3 Down);

    const string Devices = "/sys/bus/iio/devices";
    const int RestMilliseconds = 10;

    readonly string device;
    readonly Matrix4x4 mount;
    readonly CancellationTokenSource ended = new();
    volatile Reading? last;

    TiltSensor(string device)
    {
        this.device = device;
        mount = Mount();
        last = Ask();
        new Thread(Listen) { IsBackground = true, Name = "Tilt" }.Start();
    }

    /// <summary>As who looks at the screen sees it: x to the right, y up, z towards him.</summary>
    public Vector3? Down => last?.Down;

    /// <summary>None on a desktop. Where the keyboard has one too, that of the screen counts.</summary>
    public static TiltSensor? Find(string devices = Devices)
    {
        string[] found = Directory.Exists(devices)
            ? [.. Directory.GetDirectories(devices).Where(static d => File.Exists(Path.Combine(d, "in_accel_x_raw"))).Order()] : [];
        string? chosen = Array.Find(found, static d => Text(d, "label", "location") is "accel-display" or "lid") ?? found.FirstOrDefault();
        return chosen is null ? null : new TiltSensor(chosen);
    }

    public void Dispose() => ended.Cancel();

    static string? Text(string device, params ReadOnlySpan<string> names)
    {
        foreach (string name in names)
        {
            if (File.Exists(Path.Combine(device, name)))
                return File.ReadAllText(Path.Combine(device, name)).Trim();
        }
        return null;
    }

    void Listen()
    {
        while (last is not null && !ended.Token.WaitHandle.WaitOne(RestMilliseconds))
            last = Ask();
    }

    /// <summary>None when the sensor has gone.</summary>
    Reading? Ask()
    {
        try
        {
            var raw = new Vector3(Axis("x"), Axis("y"), Axis("z"));
            Vector3 down = Vector3.Normalize(Vector3.Transform(raw, mount));
            // some sensors count what pulls, some what holds; the screen never looks to the floor
            return new Reading(down.Y + down.Z > 0f ? -down : down);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            return null;
        }
    }

    float Axis(string name) => float.Parse(File.ReadAllText(Path.Combine(device, $"in_accel_{name}_raw")), CultureInfo.InvariantCulture);

    /// <summary>How the sensor sits behind the screen: "1, 0, 0; 0, 1, 0; 0, 0, 1".</summary>
    Matrix4x4 Mount()
    {
        float[] m = [.. (Text(device, "in_accel_mount_matrix", "in_mount_matrix", "mount_matrix")
            ?? "").Split([',', ';', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(static n => float.TryParse(n, CultureInfo.InvariantCulture, out float value) ? value : 0f)];
        return m.Length == 9 ? new Matrix4x4(m[0], m[3], m[6], 0f, m[1], m[4], m[7], 0f, m[2], m[5], m[8], 0f, 0f, 0f, 0f, 1f) : Matrix4x4.Identity;
    }
}
