/*
 * Checks how files are shared between asset managers and how callers hear of a finished load. The
 * constructor writes a small asset folder with its catalogue before it creates the session that
 * reads it, and Dispose ends the world before it deletes the folder.
 */
using System.Text;

namespace Saltwing.Game.Tests;

public sealed class AssetTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("saltwing").FullName;
    readonly GameSession session;

    public AssetTests()
    {
        File.WriteAllText(Path.Combine(folder, "a.txt"), "text");
        File.WriteAllText(Path.Combine(folder, "catalogue.txt"), "a.txt\t4\tversion\n");
        session = new(new World(new WorldOptions { Repeatable = true, AssetFolder = folder }));
    }

    public void Dispose()
    {
        session.World.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void AFileIsHeldOnceAndForgottenWithItsLastOwner()
    {
        AssetStore store = Session.Get<AssetStore>();
        AssetMgrBase first = new(), second = new UIAssetMgr(keep: false), keeper = new UIAssetMgr(keep: true);
        Assert.Equal("text", first.Load<string>("a.txt"));
        Assert.Same(second.LoadAsset("a.txt", typeof(byte[])), second.LoadAsset("a.txt", typeof(byte[])));
        // The second manager asked twice but counts one load, and the store holds one entry for
        // both managers, although one wanted a string and the other bytes.
        Assert.Equal((1, 1f, 1), (second.loadCount, second.Progress, store.Count));

        first.ReleaseAll();
        Assert.Equal(1, store.Count);
        second.ReleaseAll();
        Assert.Equal(0, store.Count);
        // A manager made with keep: true leaves its file in the store even after ReleaseAll.
        keeper.Load<string>("a.txt");
        keeper.ReleaseAll();
        Assert.Equal(1, store.Count);
    }

    [Fact]
    public void EveryCallerHearsThatAFileIsThere()
    {
        var assets = new AssetMgrBase();
        var heard = new List<string>();
        assets.LoadAssetAsync("a.txt", typeof(byte[]), a => heard.Add("first " + Encoding.UTF8.GetString((byte[])a.Object!)));
        assets.LoadAssetAsync("a.txt", typeof(byte[]), _ => heard.Add("second"));
        assets.LoadAssetAsync("missing", typeof(byte[]), a => heard.Add(a.Error));
        // Callbacks come only while the world steps, not from within the request. A missing file
        // is reported in the same way, through Error.
        Assert.Empty(heard);
        for (int i = 0; i < 5; i++)
            session.World.Step(0.1f);
        Assert.Equal(["first text", "second", "there is no asset missing"], heard.Order());
    }
}
