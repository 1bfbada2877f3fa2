/*
 * Keeps one texture for each picture name and brings it up to date when the picture is asked for.
 * Find compares the object and version in the sheet with the current ones: another object gets a
 * new texture, a new version is copied into the existing one, and otherwise nothing is sent. The
 * requested size has no influence, as the whole texture is returned. Find calls graphics
 * functions, so it must run on the thread that owns the graphics context.
 */
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window.Interface;

/// <summary>Pictures that code paints while the game runs. Each is only sent to the graphics card after a change.</summary>
sealed class LivePictures(View view) : IPictureSource
{
    sealed class Sheet
    {
        public LivePicture? Shows;
        public uint Texture;
        public int Version;
    }

    readonly Dictionary<string, Sheet> sheets = [];

    public unsafe TexturePart? Find(string name, int width, int height)
    {
        // a picture that has never been finished is not shown
        if (!view.LivePictures.TryGetValue(name, out LivePicture? live) || live.Version == 0)
            return null;
        if (!sheets.TryGetValue(name, out Sheet? sheet))
            sheets[name] = sheet = new Sheet();
        fixed (uint* pixels = live.Pixels)
        {
            if (sheet.Shows != live)
            {
                // Another object may have another size, so its texture is created anew and the old
                // one is released first.
                if (sheet.Shows is not null)
                    Rlgl.UnloadTexture(sheet.Texture);
                sheet.Texture = Rlgl.LoadTexture(pixels, live.Width, live.Height, PixelFormat.UncompressedR8G8B8A8, 1);
                Rlgl.TextureParameters(sheet.Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(sheet.Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                (sheet.Shows, sheet.Version) = (live, live.Version);
            }
            else if (sheet.Version != live.Version)
            {
                Rlgl.UpdateTexture(sheet.Texture, 0, 0, live.Width, live.Height, PixelFormat.UncompressedR8G8B8A8, pixels);
                sheet.Version = live.Version;
            }
        }
        return new TexturePart(sheet.Texture, Vector2.Zero, Vector2.One);
    }
}
