/*
 * Draws text, plates, icons and pictures with an InterfaceCanvas into a render texture and checks
 * the pixels read back as a PixelPicture. One Draw creates a canvas on the window thread for a
 * single frame; the other draws a frame on a canvas the caller already has there, for tests that
 * need several frames. Icons and item models are painted straight into arrays, without a canvas.
 * The assets and the text setter are shared by the tests.
 */
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Window.Interface;
using Rect = Saltwing.Engine.Ui.Rect;

namespace Saltwing.Window.Tests.Interface;

/// <summary>Draws with the real canvas and checks the pixels.</summary>
public sealed class PictureTests
{
    static readonly AssetFolder Assets = new();
    static readonly TextSetter Setter = new(new Typeface(Assets));

    [Theory]
    [InlineData(960, 540, 14)]
    [InlineData(1280, 720, 16)]
    [InlineData(1280, 720, 36)]
    [InlineData(2560, 1440, 12)]
    public void TextFillsItsMeasuredBoxAndStandsOnAWholePixel(int width, int height, float size)
    {
        const string Line = "HELM 117";
        PixelPicture picture = Draw(width, height, canvas =>
        {
            canvas.Text(Line, new Vector2(100.3f, 60.4f), new TextStyle(size, Weight.SemiBold, Colour.White));
            return canvas.PixelScale;
        }, out float scale);

        // Only the baseline is rounded to a whole pixel, while the left edge keeps its fraction.
        // At a scale of 1 the baseline is 60, so the last bright row is 59. The line has only
        // capitals and digits, so nothing hangs below it.
        float left = 100.3f * scale, baseline = MathF.Round(60.4f * scale);
        float right = left + Setter.Width(Line, size, Weight.SemiBold) * scale, capital = Setter.CapHeight(size, Weight.SemiBold) * scale;
        Rect box = picture.Box();
        Assert.InRange(box.X, left - 1, left + 0.15f * size * scale);
        Assert.InRange(box.Right, right - 0.15f * size * scale, right + 1);
        Assert.Equal(baseline, box.Bottom);
        Assert.InRange(box.Height, capital - 1.1f, capital + 1.1f);
        // The feet of the letters are as bright as their stems, so they are not blurred over two rows.
        Assert.True(picture.Brightest((int)baseline - 1) > 0.9f);
    }

    [Fact]
    public void NothingLeavesTheClipAreaAndItsEdgeFades()
    {
        PixelPicture picture = Draw(1280, 720, canvas =>
        {
            canvas.Clip(new Rect(200, 100, 300, 200), fadeEdge: 40);
            canvas.Plate(new Rect(0, 0, 1280, 720), new Plate(Colour.White, Colour.White));
            return 0;
        }, out _);

        // The fade runs over 40 pixels at the top and bottom only. The outermost row has 0.5 / 40
        // = 0.0125, below the threshold of 0.02, so the box loses one row at each end but no
        // columns. Row 120 lies 20.5 pixels inside, which gives about 0.51.
        Assert.Equal(new Rect(200, 101, 300, 198), picture.Box(0.02f));
        Assert.InRange(picture.Brightness(300, 120), 0.45f, 0.57f);
        Assert.Equal(1, picture.Brightness(300, 200));
    }

    [Fact]
    public void GlassShowsWhatLiesBehindIt()
    {
        PixelPicture picture = WindowThread.Run(() =>
        {
            RenderTexture2D scene = Raylib.LoadRenderTexture(1280, 720);
            Raylib.BeginTextureMode(scene);
            Raylib.ClearBackground(Color.Black);
            Raylib.DrawRectangle(0, 0, 640, 360, Color.White);
            Raylib.EndTextureMode();
            using var canvas = new InterfaceCanvas(Assets, Setter, new PictureModels(Assets));
            void Pane() => canvas.Plate(new Rect(0, 0, 1280, 720), new Plate { Frost = 0.5f });
            // The first frame hands over the scene, and the second one is checked. The scene's
            // texture is unloaded only after both.
            Draw(canvas, 1280, 720, () =>
            {
                Pane();
                canvas.Frost(scene.Texture, isNew: true);
            });
            PixelPicture drawn = Draw(canvas, 1280, 720, Pane);
            Raylib.UnloadRenderTexture(scene);
            Assert.True(canvas.HidesScene);
            return drawn;
        });

        // Only the upper left quarter of the scene is white, so a picture turned upside down would
        // fail here. The glass shows half of the white, and the blur halves that again at the
        // quarter's edge, to about 0.25.
        Assert.InRange(picture.Brightness(200, 100), 0.4f, 0.6f);
        Assert.Equal(0, picture.Brightness(200, 600), 0.02f);
        Assert.Equal(0, picture.Brightness(1000, 100), 0.02f);
        Assert.InRange(picture.Brightness(640, 100), 0.15f, 0.35f);
    }

    [Fact]
    public void EveryIconFitsItsSquare()
    {
        List<NamedLines.Entry> icons = [.. NamedLines.Read(System.Text.Encoding.UTF8.GetString(Assets.Read("interface/icons.txt")!))];
        Rect body = Box(icons.Single(static icon => icon.Name == "mouse-body"));
        foreach (NamedLines.Entry icon in icons)
        {
            Rect box = Box(icon);
            // The outermost pixels must stay empty, because a shape that reaches them may go on
            // beyond the square.
            Assert.True(box.X > 0 && box.Y > 0 && box.Right < 48 && box.Bottom < 48, $"{icon.Name} is cut off");
            // in icons of a mouse, the highlighted part must lie within the mouse's body
            if (icon.Name.StartsWith("mouse-", StringComparison.Ordinal) && icon.Name is not ("mouse-body" or "mouse-lines"))
                Assert.True(body.X <= box.X && body.Y <= box.Y && box.Right <= body.Right && box.Bottom <= body.Bottom, $"{icon.Name} is beside the mouse");
            else
                Assert.True(MathF.Max(box.Width, box.Height) > 18, $"{icon.Name} is small");
        }
    }

    static Rect Box(NamedLines.Entry icon) => new PixelPicture(IconFill.Draw(new IconDrawing(icon.Text), 48), 48).Box(0.5f);

    [Fact]
    public void AnUnknownIconShowsThatSomethingIsMissing()
    {
        PixelPicture picture = Draw(1280, 720, canvas =>
        {
            canvas.Icon("no such icon", new Rect(100, 100, 48, 48), Colour.White);
            return 0;
        }, out _);

        // One unit is one pixel at this size, so what is shown must fill at least half the width
        // of its square.
        Assert.InRange(picture.Box().Width, 24, 48);
    }

    [Fact]
    public void EveryItemFillsItsPicture()
    {
        List<NamedLines.Entry> items = NamedLines.Read(System.Text.Encoding.UTF8.GetString(Assets.Read("interface/items.txt")!)).ToList();
        Assert.NotEmpty(items);
        Parallel.ForEach(items, item =>
        {
            byte[] pixels = ModelPainter.Paint(ItemModel.Build(item.Text), 80, 60);
            float[] cover = Enumerable.Range(0, 80 * 60).Select(i => pixels[4 * i + 3] / 255f).ToArray();
            Rect box = new PixelPicture(cover, 80).Box(0.2f);
            // Filling one direction is enough, as an item may be long or tall. It may leave six
            // pixels there in all, but must not touch the border.
            Assert.True(box.Width >= 74 || box.Height >= 54, $"{item.Name} is small");
            Assert.True(box.X > 0 && box.Y > 0 && box.Right < 80 && box.Bottom < 60, $"{item.Name} is cut off");
        });
    }

    /// <summary>After a start, the skin of painted metal takes seconds.</summary>
    [Theory]
    [InlineData("gold"), InlineData("diamond")]
    public void MoneyWaitsForNoSkin(string item)
    {
        // The skin throws as soon as it is painted, so the test fails if the model asks for it.
        var models = new PictureModels(Assets) { Sheet = new Skin("sheet", "1", static () => throw new InvalidOperationException("money is not painted")) };
        Assert.Contains(ModelPainter.Paint(models.Find("item", item)!(), 20, 20), static value => value > 0);
    }

    /// <summary>Until a plane is painted, its card shows the icon of a plane, or its picture from another screen, which has another size.</summary>
    [Fact]
    public void ACardIsNotEmptyWhileItsPictureIsPainted()
    {
        using var brush = new SemaphoreSlim(0);
        var models = new PictureModels(Assets);
        // Each painting waits for one release of the brush. The first card is drawn before any
        // release, so painting on the window thread would block the test forever.
        models.Add("plane", _ => () =>
        {
            brush.Wait();
            return models.Find("item", "crate")!();
        });
        var (icon, large) = WindowThread.Run(() =>
        {
            using var canvas = new InterfaceCanvas(Assets, Setter, models);
            PixelPicture Card(float size) => Draw(canvas, 1280, 720, () => canvas.Picture("plane:kestrel", new Rect(100, 100, size, size), Colour.White));
            PixelPicture first = Card(60);
            brush.Release();
            while (canvas.Busy)
                Card(60);
            // The new size needs another painting, which is still waiting, so this card shows the
            // picture made for 60 units. The release afterwards lets that painting end.
            PixelPicture second = Card(120);
            brush.Release();
            return (first, second);
        });
        Assert.InRange(icon.Box(0.1f).Height, 30, 60);
        // The older picture must be stretched to the new card. The two points compared are the
        // middles of the cards.
        Assert.True(large.Box(0.1f).Width > 100 && large.Brightness(160, 160) > icon.Brightness(130, 130));
    }

    static PixelPicture Draw<T>(int width, int height, Func<InterfaceCanvas, T> draw, out T result)
    {
        var (picture, value) = WindowThread.Run(() =>
        {
            using var canvas = new InterfaceCanvas(Assets, Setter, new PictureModels(Assets));
            T value = default!;
            // The tuple is evaluated from left to right, so the frame is drawn and has set the
            // value before it is read. The out parameter is assigned outside, because a lambda
            // cannot capture it.
            return (Draw(canvas, width, height, () => value = draw(canvas)), value);
        });
        result = value;
        return picture;
    }

    static PixelPicture Draw(InterfaceCanvas canvas, int width, int height, Action draw)
    {
        // Must run on the window thread. The pixels are read after texture mode has ended, when
        // all drawing has reached the target, and before the target is unloaded.
        RenderTexture2D target = Raylib.LoadRenderTexture(width, height);
        Raylib.BeginTextureMode(target);
        Raylib.ClearBackground(Color.Black);
        canvas.Begin(width, height);
        draw();
        canvas.End();
        Raylib.EndTextureMode();
        PixelPicture picture = PixelPicture.Of(target);
        Raylib.UnloadRenderTexture(target);
        return picture;
    }
}
