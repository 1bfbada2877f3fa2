/*
 * Imitates the system's sensor folder with text files in a temporary directory, so that TiltSensor
 * can be tested without a device. Add writes one sensor, and Dispose removes the whole folder
 * after the test.
 */
using System.Numerics;

namespace Saltwing.Window.Tests;

public sealed class TiltSensorTests : IDisposable
{
    readonly string devices = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(devices, recursive: true);

    void Add(string name, params (string File, string Text)[] files)
    {
        foreach (var (file, text) in files)
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(devices, name)).FullName, file), text + "\n");
    }

    [Fact]
    public void TheScreensSensorTellsWhichWayIsDown()
    {
        Add("iio:device0", ("in_illuminance_raw", "80"));
        Assert.Null(TiltSensor.Find(devices));
        // This sensor comes first by name but sits in the base, so it must be passed over.
        Add("iio:device1", ("in_accel_x_raw", "0"), ("in_accel_y_raw", "0"), ("in_accel_z_raw", "981"), ("label", "accel-base"));
        // mounted behind the screen with a quarter turn; measures the force that holds it, not gravity
        Add("iio:device2", ("in_accel_x_raw", "600"), ("in_accel_y_raw", "0"), ("in_accel_z_raw", "800"), ("label", "accel-display"),
            ("in_mount_matrix", "0, -1, 0; 1, 0, 0; 0, 0, 1"));
        using TiltSensor sensor = TiltSensor.Find(devices)!;
        // The matrix turns (600, 0, 800) into (0, 600, 800). Scaled to length 1 and negated, that
        // is (0, -0.6, -0.8).
        Assert.True(Vector3.Distance(new Vector3(0f, -0.6f, -0.8f), sensor.Down!.Value) < 1e-4f, $"{sensor.Down}");
        File.Delete(Path.Combine(devices, "iio:device2", "in_accel_x_raw"));
        // The loss may be noticed with a delay, so the test allows two seconds.
        Assert.True(SpinWait.SpinUntil(() => sensor.Down is null, 2000), "a sensor that has gone still steers");
    }
}
