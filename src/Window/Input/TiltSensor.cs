using System.Globalization;
using System.Numerics;

namespace Saltwing.Window;

/// <summary>Reads the direction of gravity from the accelerometer of a tablet or convertible. Linux provides it as files; reading them can take some
/// hundredths of a second, so it is done on a separate thread.</summary>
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

    /// <summary>Direction of gravity relative to the screen: x to the right, y up, z towards the player.</summary>
    public Vector3? Down => last?.Down;

    /// <summary>Finds the accelerometer, that of the screen if the keyboard has one too. Null on a desktop computer.</summary>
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

    /// <summary>Reads the sensor. Null when it is no longer available.</summary>
    Reading? Ask()
    {
        try
        {
            var raw = new Vector3(Axis("x"), Axis("y"), Axis("z"));
            Vector3 down = Vector3.Normalize(Vector3.Transform(raw, mount));
            // sensors differ in the sign of gravity; the right one follows from the fact that a screen never faces the floor
            return new Reading(down.Y + down.Z > 0f ? -down : down);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            return null;
        }
    }

    float Axis(string name) => float.Parse(File.ReadAllText(Path.Combine(device, $"in_accel_{name}_raw")), CultureInfo.InvariantCulture);

    /// <summary>Orientation of the sensor relative to the screen, such as "1, 0, 0; 0, 1, 0; 0, 0, 1".</summary>
    Matrix4x4 Mount()
    {
        float[] m = [.. (Text(device, "in_accel_mount_matrix", "in_mount_matrix", "mount_matrix")
            ?? "").Split([',', ';', ' '], StringSplitOptions.RemoveEmptyEntries)
            .Select(static n => float.TryParse(n, CultureInfo.InvariantCulture, out float value) ? value : 0f)];
        return m.Length == 9 ? new Matrix4x4(m[0], m[3], m[6], 0f, m[1], m[4], m[7], 0f, m[2], m[5], m[8], 0f, 0f, 0f, 0f, 1f) : Matrix4x4.Identity;
    }
}
