using System.Globalization;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Window;

namespace Saltwing;

/// <summary>Runs a scene for some seconds with even frame times and saves a picture of it.</summary>
static class PictureTaker
{
    const float FrameTime = 1f / 60f;

    /// <summary>Seconds before a picture in which frames are drawn. Earlier ones are skipped, because drawing is slow on some machines.</summary>
    const float Drawn = 0.1f;

    /// <summary>Largest distance in seconds between pictures that belong to a film. There is no pause for loading between them.</summary>
    public const float FilmStep = 0.1f;

    const int Rest = 10, RestMilliseconds = 400;

    /// <param name="after">times of the pictures in seconds; with several, each file name includes its time</param>
    public static void Run(World world, GameWindow window, string file, float[] after)
    {
        // create the folder first, so that a wrong path fails before the long run
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        // wait until the sky and the land are painted before any time passes
        do
            window.Frame(0f);
        while (world.View.Painted < 1f);
        float time = 0f, last = float.NegativeInfinity;
        foreach (float moment in after.Order())
        {
            bool rests = moment - last > 1.5f * FilmStep;
            last = moment;
            for (; time < moment && !world.QuitRequested; time += FrameTime)
            {
                // draw a frame from time to time, because objects that load meanwhile request their textures only when they are drawn
                if (moment - time > (rests ? Drawn : 1.5f * FrameTime) && world.View.Painted == 1f && world.Clock.Frame % 10 != 0)
                    world.Step(FrameTime);
                else
                    window.Frame(FrameTime);
            }
            Take(window, rests, after.Length == 1 ? file
                : Path.ChangeExtension(file, null) + string.Create(CultureInfo.InvariantCulture, $"-{moment:0.###}") + Path.GetExtension(file));
        }
    }

    /// <summary>The function with which a journey saves pictures in the folder that --pictures names; null without one.</summary>
    public static Action<string, bool>? ForJourney(Options options, GameWindow? window) => options.Pictures is { } folder && window is not null
        ? (name, moving) => Keep(window, Path.Combine(Directory.CreateDirectory(folder).FullName, name + ".png"), !options.Watched, moving)
        : null;

    /// <summary>Saves a picture. A journey without a window has drawn nothing until then, so it first waits until everything is painted.</summary>
    /// <param name="moving">one of many pictures a second: objects that are not loaded yet are missing, as players see it</param>
    static void Keep(GameWindow window, string file, bool paintFirst, bool moving)
    {
        const int Fresh = 4, FreshMilliseconds = 60, Patience = 2000;
        if (moving)
            Look(window);
        for (int i = 0; paintFirst && !moving && (i < Fresh || window.Busy) && i < Patience; i++)
        {
            Look(window);
            Thread.Sleep(FreshMilliseconds);
        }
        window.Screenshot(file);
    }

    /// <summary>
    /// Draws a frame without advancing the game, so that a journey runs the same with pictures as without. Only the connection to the server is kept alive. In
    /// a multiplayer battle the time cannot be stopped.
    /// </summary>
    static void Look(GameWindow window)
    {
        if (RoomCustomEvent.Client is not null)
        {
            window.Frame(0f);
            return;
        }
        window.Show();
        if (TcpManager.Exist)
            TcpManager.Instance.Listen();
    }

    static void Take(GameWindow window, bool rests, string file)
    {
        // small pictures are painted in the background, so give them some time
        for (int i = 0; rests && i < Rest; i++)
        {
            Thread.Sleep(RestMilliseconds);
            window.Frame(0f);
        }
        window.Screenshot(file);
    }
}
