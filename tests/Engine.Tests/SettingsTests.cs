/*
 * Exercises SettingsStore against real files in a temporary folder: saving and loading, damaged
 * text, locked files and slow disks. Most tests save with one store and read with a new one,
 * because only that proves what reached the disk. A save goes through a file with ".new" added to
 * its name, and damaged text is copied to ".broken"; some tests put a folder or a pipe under those
 * names to make the step fail or wait. Every case has its own folder, deleted afterwards.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Engine.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("settings").FullName;

    /// <summary>
    /// This hides System.IO.File within the class, so calls to that type are written with the full
    /// name.
    /// </summary>
    string File => Path.Combine(folder, "settings.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void WhatWasSetIsThereAgain()
    {
        var settings = new SettingsStore(File);
        // Quotes and letters beyond ASCII have to survive the way to the file and back.
        settings.Set("name", "Ångström \"7\"");
        settings.Set("volume", 0.35f);
        settings.Save();
        settings = new SettingsStore(File);
        Assert.Equal("Ångström \"7\"", settings.GetText("name"));
        Assert.Equal(0.35f, settings.GetFloat("volume"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{ \"volume\": \"0.3")]
    [InlineData("{ \"volume\": null }")]
    [InlineData("[1, 2]")]
    public void ABrokenFileIsPutAsideAndDefaultsApply(string text)
    {
        System.IO.File.WriteAllText(File, text);
        var log = new List<string>();
        using IDisposable capture = Log.Capture((_, line) => log.Add(line));
        var settings = new SettingsStore(File);
        // The cut-off "0.3 does not count as a value, so the default applies there, too.
        Assert.Equal(0.8f, settings.GetFloat("volume", 0.8f));
        // One line for the whole file, and it names the file so that a player can find it.
        Assert.Contains(File, Assert.Single(log));
        Assert.Equal(text, System.IO.File.ReadAllText(File + ".broken"));
        // The store stays usable after the damage, and a save writes a proper file again.
        settings.Set("volume", 1);
        settings.Save();
        Assert.Equal(1, new SettingsStore(File).GetInt("volume"));
    }

    /// <summary>Players make the file read-only, and then its copy is read-only, too. In this test a folder blocks the name of the copy.</summary>
    [Fact]
    public void ABrokenFileThatCannotBePutAsideDoesNotStopTheGame()
    {
        var log = new List<string>();
        using IDisposable capture = Log.Capture((_, line) => log.Add(line));
        // The comma after 0.5 is missing. The value before the slip is still read, although the
        // file cannot be copied first.
        System.IO.File.WriteAllText(File, "{\n  \"volume\": 0.5\n  \"detail\"\n}");
        Directory.CreateDirectory(File + ".broken");
        Assert.Equal(0.5f, new SettingsStore(File).GetFloat("volume"));
        // Single also requires that the failed copy and the damage do not give two messages.
        Assert.Contains("could not be copied", Assert.Single(log));
    }

    /// <summary>
    /// Strict JSON refuses the comma before the closing brace.
    /// </summary>
    [Theory]
    [InlineData("{\n  \"volume\": 0.5,\n  \"reversed\": true,\n  \"key\": \"a{b},\",\n}")]
    [InlineData("{\n  \"volume\": \"0.5\"\n  \"reversed\": 1\n  \"name\": \"Eve\n  \"key\": \"a{b},\"\n}")]
    public void ASlipCostsItsOwnLineAtMost(string text)
    {
        using IDisposable capture = Log.Capture(static (_, _) => { });
        System.IO.File.WriteAllText(File, text);
        var settings = new SettingsStore(File);
        Assert.Equal((0.5f, 1, "a{b},"), (settings.GetFloat("volume"), settings.GetInt("reversed"), settings.GetText("key")));
    }

    /// <summary>A virus scanner or a backup can lock the file while the game starts. Defaults would then replace it at the next save.</summary>
    [Fact]
    public async Task ALockedFileIsWaitedFor()
    {
        var settings = new SettingsStore(File);
        settings.Set("volume", 0.35f);
        settings.Save();
        // FileShare.None refuses other openings until the stream is disposed.
        FileStream scanner = new(File, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Task<SettingsStore> start = Task.Run(() => new SettingsStore(File));
        // Gives the other thread time to run into the lock, so that the constructor has to try
        // again.
        await Task.Delay(200);
        await scanner.DisposeAsync();
        Assert.Equal(0.35f, (await start).GetFloat("volume"));
    }

    [Fact]
    public void AFileThatStaysLockedIsNotReplacedByDefaults()
    {
        var settings = new SettingsStore(File);
        settings.Set("volume", 0.35f);
        settings.Save();
        SettingsStore late;
        using (new FileStream(File, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // The constructor gives up waiting and returns a usable store that knows it has not
            // read the file.
            late = new SettingsStore(File);
            late.Set("volume", 1f);
            late.Set("detail", "high");
            // This save meets the lock as well and must not throw.
            late.Save();
        }
        late.Save();
        var next = new SettingsStore(File);
        // Once the lock is gone, the values in the file win over those set blindly: volume stays
        // 0.35, not 1. Names the file did not have, such as detail, are added.
        Assert.Equal((0.35f, "high"), (next.GetFloat("volume"), next.GetText("detail")));
    }

    /// <summary>A virus scanner can lock a file for a moment. In this test a folder blocks the name of the file.</summary>
    [Fact]
    public void WhatCouldNotBeSavedIsSavedLater()
    {
        using IDisposable capture = Log.Capture(static (_, _) => { });
        var settings = new SettingsStore(File);
        settings.Set("volume", 1);
        Directory.CreateDirectory(File + ".new");
        // The failed save must leave the change marked as unsaved, since no Set comes before the
        // second save.
        settings.Save();
        Directory.Delete(File + ".new");
        settings.Save();
        Assert.Equal(1, new SettingsStore(File).GetInt("volume"));
    }

    /// <summary>A slow disk can take seconds. In this test a pipe takes the place of the file, and the write waits until the pipe is read.</summary>
    [Fact]
    public async Task TheGameDoesNotWaitForASlowDisk()
    {
        // Named pipes made by mkfifo exist only on Unix-like systems.
        if (OperatingSystem.IsWindows())
            return;
        // The same number as octal 600: the owner may read and write.
        const int ReadAndWrite = 0x180;
        Assert.Equal(0, MakePipe(File + ".new", ReadAndWrite));
        var settings = new SettingsStore(File);
        for (int volume = 1; volume <= 3; volume++)
        {
            settings.Set("volume", volume);
            // Runs on another thread with a time limit, so a call that waits for the pipe fails
            // the test instead of hanging it. The first write is stuck meanwhile, and the second
            // and third calls must return all the same.
            await Task.Run(settings.SaveIfChanged).WaitAsync(TimeSpan.FromSeconds(10));
        }
        // Reading frees the stuck write, which still carries the first volume. Values are stored
        // as text, hence the quotes.
        Assert.Contains("\"1\"", await System.IO.File.ReadAllTextAsync(File + ".new"));
        // Unlike SaveIfChanged, Save returns only when the newest value is on the disk, because a
        // new store reads it right after.
        settings.Save();
        Assert.Equal(3, new SettingsStore(File).GetInt("volume"));
    }

    /// <summary>At the first start on a slow machine, pictures are painted on all shared threads for minutes.</summary>
    [Fact]
    public async Task ChangesAreSavedWhilePicturesArePainted()
    {
        const int Pictures = 200, Patience = 5000;
        using var painted = new ManualResetEventSlim();
        // These tasks block the threads of the shared pool, so a write queued there would have to
        // wait behind them.
        Task[] painting = [.. Enumerable.Range(0, Pictures).Select(_ => Task.Run(painted.Wait))];
        var settings = new SettingsStore(File);
        settings.Set("volume", 1);
        settings.SaveIfChanged();
        bool saved = SpinWait.SpinUntil(() => System.IO.File.Exists(File), Patience);
        // Frees the threads before the result is checked, and the wait after it keeps the event
        // from being disposed while tasks still use it.
        painted.Set();
        await Task.WhenAll(painting);
        Assert.True(saved);
    }

    /// <summary>
    /// Returns 0 on success. The library is looked up at the first call, so the declaration does no
    /// harm on Windows, where the test returns earlier.
    /// </summary>
    [DllImport("libc", EntryPoint = "mkfifo")]
    static extern int MakePipe(string path, int rights);
}
