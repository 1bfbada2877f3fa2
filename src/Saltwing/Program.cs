/*
 * Reads the options, checks the program's files and starts either the gallery or the game. The
 * result of Run is the exit code: 2 for a wrong argument or an unknown scene, 1 when the catch
 * reports a missing file or a failed access. Other exceptions pass through.
 */
using System.Runtime.CompilerServices;
using Saltwing;
using Saltwing.Engine;
using Saltwing.Gallery;
using Saltwing.Game;
using Saltwing.Tables;
using Saltwing.Window;

try
{
    return Run(args);
}
catch (Exception error) when (FilesMissing.Behind(error) is not null || error is IOException or UnauthorizedAccessException)
{
    LastWords.Say((FilesMissing.Behind(error) ?? error).Message);
    return 1;
}

// A separate method, because parts of the program are loaded when it begins: the catch above can then report which one is missing.
[MethodImpl(MethodImplOptions.NoInlining)]
static int Run(string[] args)
{
    Options options = Options.Read(args);
    // A mistake wins over --help, even if both were given.
    if (options.Error is not null || options.WantsHelp)
    {
        (options.Error is null ? Console.Out : Console.Error).WriteLine(options.Error ?? Options.Help);
        return options.Error is null ? 0 : 2;
    }
    // Set before the check, so that it already holds when an error from there reaches
    // LastWords.Say.
    LastWords.Unseen = options.Journey is not null;
    FilesMissing.Check();
    return options.Gallery ? Show(options) : GameRun.Play(options);
}

static int Show(Options options)
{
    using var world = new World();
    world.View.Quality = options.Quality;
    world.Ui.KeysInUse = options.Keys;
    if (options.Chinese)
        world.Settings.Set(Settings.Language.Key, nameof(Language.zhCN));
    using var window = new GameWindow(world, new WindowOptions { Width = options.Width, Height = options.Height });
    if (!GalleryScenes.Open(options.GalleryScene))
    {
        Console.Error.WriteLine($"The gallery has: {GalleryScenes.Names}");
        return 2;
    }
    // With --picture the gallery ends by itself after the last moment in After.
    if (options.Picture is null)
        window.Run();
    else
        PictureTaker.Run(world, window, options.Picture, options.After);
    return 0;
}
