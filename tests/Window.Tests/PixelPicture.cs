/*
 * Copies a render texture back from the graphics card and keeps one brightness per pixel, row by
 * row from the top, for tests to query by pixel, by row or as a bounding box.
 */
using Raylib_cs;
using Rect = Saltwing.Engine.Ui.Rect;

namespace Saltwing.Window.Tests;

/// <summary>Brightness of a picture's pixels, from 0 to 1.</summary>
sealed class PixelPicture(float[] light, int width)
{
    const float Visible = 0.04f;

    public static unsafe PixelPicture Of(RenderTexture2D target)
    {
        Image image = Raylib.LoadImageFromTexture(target.Texture);
        // OpenGL keeps the bottom row of a render texture first; after the flip, row 0 is the top.
        Raylib.ImageFlipVertical(ref image);
        // The loop below steps four bytes per pixel, which holds only in this format.
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var light = new float[image.Width * image.Height];
        byte* pixels = (byte*)image.Data;
        // 765 is 3 * 255, so white gives 1 and pure red a third. Alpha is left out.
        for (int i = 0; i < light.Length; i++)
            light[i] = (pixels[4 * i] + pixels[4 * i + 1] + pixels[4 * i + 2]) / 765f;
        Raylib.UnloadImage(image);
        return new PixelPicture(light, target.Texture.Width);
    }

    public float Brightness(int x, int y) => light[y * width + x];

    public float Brightest(int row) => light.AsSpan(row * width, width).ToArray().Max();

    /// <summary>The smallest rectangle around all visible pixels.</summary>
    public Rect Box(float from = Visible)
    {
        // Right and bottom lie one past the last visible pixel, so a lone pixel gives a box of 1
        // by 1. If nothing is visible, the size comes out negative.
        int left = width, top = int.MaxValue, right = 0, bottom = 0;
        for (int i = 0; i < light.Length; i++)
        {
            if (light[i] < from)
                continue;
            (left, right) = (Math.Min(left, i % width), Math.Max(right, i % width + 1));
            (top, bottom) = (Math.Min(top, i / width), Math.Max(bottom, i / width + 1));
        }
        return new Rect(left, top, right - left, bottom - top);
    }
}
