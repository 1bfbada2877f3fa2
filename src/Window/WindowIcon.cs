/*
 * Builds a 64-pixel window icon from two line drawings and hands it to Raylib. The badge gives
 * each pixel its alpha and the mark blends its colour from dark to light, so ink beyond the badge
 * stays invisible. Without a drawing named by Mark, no icon is set.
 */
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Window.Interface;

namespace Saltwing.Window;

/// <summary>Sets the icon of the window, also for the taskbar. On macOS it comes from the application bundle.</summary>
static unsafe class WindowIcon
{
    const int Side = 64;
    const string Badge = "line 12 0.4 22.6 6.2 22.6 17.8 12 23.6 1.4 17.8 1.4 6.2 fill", Mark = "wings";

    static readonly Color dark = new(18, 40, 58, 255), light = new(144, 252, 214, 255);

    public static void Show(AssetFolder assets)
    {
        if (NamedLines.Read(System.Text.Encoding.UTF8.GetString(assets.Read(IconSheet.Asset) ?? [])).FirstOrDefault(icon =>
            icon.Name == Mark) is not { Text: { } wings })
            return;
        float[] badge = IconFill.Draw(new IconDrawing(Badge), Side), mark = IconFill.Draw(new IconDrawing(wings), Side * 3 / 4);
        var pixels = new Color[Side * Side];
        for (int i = 0; i < pixels.Length; i++)
        {
            // The mark is 48 pixels wide and starts 8 in: pixel (8, 8) reads mark[0], while pixel
            // (0, 0) gives x = -8 and gets no ink.
            int x = i % Side - Side / 8, y = i / Side - Side / 8, side = Side * 3 / 4;
            float ink = x >= 0 && y >= 0 && x < side && y < side ? mark[y * side + x] : 0f;
            pixels[i] = new Color(Mix(dark.R, light.R, ink), Mix(dark.G, light.G, ink), Mix(dark.B, light.B, ink), (byte)(255 * badge[i]));
        }
        fixed (Color* data = pixels)
            Raylib.SetWindowIcon(new Image { Data = data, Width = Side, Height = Side, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });

        static byte Mix(byte from, byte to, float part) => (byte)(from + (to - from) * part);
    }
}
