using System.Globalization;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Window;

namespace Saltwing;

/// <summary>Lets a scene run for some seconds of its own time, as evenly as on a quick machine, and keeps one picture.</summary>
static class PictureTaker
{
    const float FrameTime = 1f / 60f;

    /// <summary>Only the last frames are drawn: a slow machine needs a while for each.</summary>
    const float Drawn = 0.1f;

    /// <summary>Moments no further apart make a film: nothing rests between them.</summary>
    public const float FilmStep = 0.1f;

    const int Rest = 10, RestMilliseconds = 400;

    /// <param name="after">with several, each picture has its time in its name</param>
    public static void Run(World world, GameWindow window, string file, float[] after)
    {
        // a folder that cannot be made should not cost the whole wait
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        // nothing moves until sky and land are painted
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
                // what loads meanwhile asks for its sky and land only when it is drawn
                if (moment - time > (rests ? Drawn : 1.5f * FrameTime) && world.View.Painted == 1f && world.Clock.Frame % 10 != 0)
                    world.Step(FrameTime);
                else
                    window.Frame(FrameTime);
            }
            Take(window, rests, after.Length == 1 ? file
                : Path.ChangeExtension(file, null) + string.Create(CultureInfo.InvariantCulture, $"-{moment:0.###}") + Path.GetExtension(file));
        }
    }

    /// <summary>Keeps what a journey sees in the folder that it was given; null without one.</summary>
    public static Action<string, bool>? ForJourney(Options options, GameWindow? window) => options.Pictures is { } folder && window is not null
        ? (name, moving) => Keep(window, Path.Combine(Directory.CreateDirectory(folder).FullName, name + ".png"), !options.Watched, moving)
        : null;

    /// <summary>A journey without a window has drawn nothing yet, and waits until all is painted.</summary>
    /// <param name="moving">one of many pictures a second: what is still being painted is missing, as players see it</param>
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

    /// <summary>A journey goes the same way with a picture as without: its world stands still meanwhile, and only the servers hear that the
    /// player is there. Among people it cannot stand still.</summary>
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
        // small pictures are painted beside the game, and it waits for none of them
        for (int i = 0; rests && i < Rest; i++)
        {
            Thread.Sleep(RestMilliseconds);
            window.Frame(0f);
        }
        window.Screenshot(file);
    }
}
