using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The haze of the moment on the card, where all shaders read it. Storms, lightning and clouds change its colours from one
/// picture to the next.</summary>
sealed class HazePicture
{
    /// <summary>None of the scene's passes needs so many pictures itself.</summary>
    const int Slot = 7;

    readonly byte[] pixels = new byte[WColorBlend.Width * 2 * 4];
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
        // over the columns between the middles of the first and the last one
        const float Half = 0.5f / WColorBlend.Width;
        float start = air.Blend.fogStartDistance, way = MathF.Max(air.Blend.fogEndDistance - start, 1f);
        float column = air.Blend.fogEnabled ? (1f - 2f * Half) * air.HazeScale / way : 0f;
        shader.Set("fog", new Vector2(column, Half - start * column));
    }

    void Draw(Air air)
    {
        Vector3[] all = air.Blend.blendTexture!, colours = new Vector3[WColorBlend.Width];
        for (int i = 0; i < colours.Length; i++)
            colours[i] = Vector3.Lerp(all[i] * air.HazeTint, air.CloudLight * (1f + 0.45f * i / (colours.Length - 1)), air.White);
        brightest = MathF.Max(colours.Max(static c => MathF.Max(c.X, MathF.Max(c.Y, c.Z))), 1e-4f);
        for (int i = 0; i < all.Length; i++)
        {
            // roots have more steps for the dark
            Vector3 value = i < colours.Length ? Vector3.SquareRoot(colours[i] / brightest) : all[i];
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) = (Byte(value.X), Byte(value.Y), Byte(value.Z), 255);
        }
        if (texture.Id == 0)
        {
            texture = Textures.Load(new Picture(WColorBlend.Width, 2, pixels));
            Raylib.SetTextureFilter(texture, TextureFilter.Bilinear);
        }
        else
        {
            Raylib.UpdateTexture(texture, pixels);
        }
    }

    static byte Byte(float share) => (byte)(Smooth.Clamp01(share) * 255f + 0.5f);
}
