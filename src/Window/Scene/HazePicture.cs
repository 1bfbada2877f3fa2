using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The current haze as a texture for all shaders. Storms, lightning and clouds change its colours from frame to frame.</summary>
sealed class HazePicture
{
    /// <summary>Texture unit that no pass of the scene uses for itself.</summary>
    const int Slot = 7;

    /// <summary>Width in pixels, enough to read the nearest pixel. Interpolating instead would take 2 % of the frame time with a software renderer.</summary>
    const int Width = WColorBlend.Width * 4;

    readonly byte[] pixels = new byte[Width * 2 * 4];
    Texture2D texture;
    (WColorBlend, Vector3, Vector3, float) drawn;
    float brightest;

    public void Send(ShaderProgram shader, Air air)
    {
        var wanted = (air.Blend, air.HazeTint, air.CloudLight, air.White);
        if (wanted != drawn)
        {
            drawn = wanted;
            Draw(air);
        }
        shader.Set("blend", Slot, texture.Id);
        shader.Set("brightestHaze", brightest);
        // from the middle of the first column to the middle of the last one
        const float Half = 0.5f / Width;
        float start = air.Blend.fogStartDistance, way = MathF.Max(air.Blend.fogEndDistance - start, 1f);
        float column = air.Blend.fogEnabled ? (1f - 2f * Half) * air.HazeScale / way : 0f;
        shader.Set("fog", new Vector2(column, Half - start * column));
    }

    void Draw(Air air)
    {
        var colours = new Vector3[Width];
        for (int i = 0; i < Width; i++)
            colours[i] = Vector3.Lerp(At(air.Blend, 0, i) * air.HazeTint, air.CloudLight * (1f + 0.45f * i / (Width - 1)), air.White);
        brightest = MathF.Max(colours.Max(static c => MathF.Max(c.X, MathF.Max(c.Y, c.Z))), 1e-4f);
        for (int i = 0; i < Width; i++)
        {
            // square roots give finer steps for dark colours
            Put(i, Vector3.SquareRoot(colours[i] / brightest));
            Put(Width + i, At(air.Blend, 1, i));
        }
        if (texture.Id == 0)
        {
            texture = Textures.Load(new Picture(Width, 2, pixels));
            texture.Mipmaps = 1;
            Raylib.SetTextureFilter(texture, TextureFilter.Point);
        }
        else
        {
            Raylib.UpdateTexture(texture, pixels);
        }
    }

    /// <summary>Interpolates between two columns of the scene's haze.</summary>
    static Vector3 At(WColorBlend blend, int row, int column)
    {
        float place = column * (WColorBlend.Width - 1f) / (Width - 1);
        int left = Math.Min((int)place, WColorBlend.Width - 2), first = row * WColorBlend.Width + left;
        return Vector3.Lerp(blend.blendTexture![first], blend.blendTexture[first + 1], place - left);
    }

    void Put(int pixel, Vector3 value) =>
        (pixels[pixel * 4], pixels[pixel * 4 + 1], pixels[pixel * 4 + 2], pixels[pixel * 4 + 3]) = (Byte(value.X), Byte(value.Y), Byte(value.Z), 255);

    static byte Byte(float share) => (byte)(Smooth.Clamp01(share) * 255f + 0.5f);
}
