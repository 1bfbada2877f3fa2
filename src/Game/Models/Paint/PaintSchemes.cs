/*
 * Holds the colours of each plane's skins in a table that is built once, when the class is first
 * used. Paint turns three hex colours and an accent into a scheme, and entries change pattern,
 * patches or band through "with" where the defaults of PaintScheme do not suit.
 */
using System.Numerics;

namespace Saltwing.Game.Models;

/// <summary>All paint schemes by plane, in the order of the plane's skins.</summary>
static class PaintSchemes
{
    /// <summary>
    /// Must stay above the table, which copies these values while it is built. Further down they
    /// would still be zero, and the accents black.
    /// </summary>
    static readonly Vector3 Mint = new(0.565f, 0.988f, 0.84f), Sky = new(0.30f, 0.75f, 1f), Amber = new(1f, 0.72f, 0.24f), Red = new(0.80f, 0.13f, 0.10f),
        Snow = new(0.92f, 0.94f, 0.95f);

    /// <summary>
    /// The position in an array is the number of the skin, so a new order changes which skin a
    /// number means. The last three planes have one scheme only, so just index 0 is valid for them.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, PaintScheme[]> Of = new Dictionary<string, PaintScheme[]>
    {
        ["kestrel"] =
        [
            Paint(0x999EA2, 0x66707C, 0x2F3949, Mint), // Sea Grey
            Paint(0xE8E6E0, 0xF0762A, 0xC24B14, Snow) with { Pattern = 1.5f, Band = 0.5f }, // Rescue Orange
            Paint(0xA9C3D6, 0x6E9CC0, 0x2D5478, Amber) with { Pattern = 4f }, // Morning Blue
        ],
        ["swift"] =
        [
            Paint(0x8C949C, 0x5D6872, 0x343C46, Sky) with { Patches = 0.6f, Pattern = 3f }, // Slate
            Paint(0xF2D94A, 0xE9EAE6, 0x3A3F45, new(0.12f, 0.14f, 0.17f)) with { Patches = 0.8f, Pattern = 5f, Band = 0.5f }, // Lemon
            Paint(0x2C3A52, 0x1E2A40, 0x131B2B, Sky) with { Pattern = 7f }, // Midnight
        ],
        ["osprey"] =
        [
            Paint(0xC7B692, 0x9C8A66, 0x6B5B42, Mint) with { Pattern = 2f }, // Sand
            Paint(0x7FC1BC, 0xE88A72, 0x2F6F78, Snow) with { Pattern = 6f }, // Reef
            Paint(0xE6ECEF, 0xB4C6D2, 0x8299AB, Sky) with { Pattern = 8f }, // Frost
        ],
        ["shrike"] =
        [
            Paint(0x7E8560, 0x5B6245, 0x3C4230, Amber) with { Pattern = 1f }, // Olive
            Paint(0xF0B92A, 0x24262A, 0x1A1B1E, Snow) with { Pattern = 4.5f }, // Wasp
            Paint(0x4A3B3A, 0xB4472B, 0x261F20, Amber) with { Pattern = 7.5f }, // Ember
        ],
        ["albatross"] =
        [
            Paint(0xD3D9DC, 0xA7B2BA, 0x6D7B87, Sky) with { Patches = 0.8f, Pattern = 3f, Band = 0.5f }, // Cloud
            Paint(0x32607A, 0x1F4459, 0x122B3C, Mint) with { Pattern = 5.5f, Band = 0.5f }, // Deep Sea
            Paint(0xB9774C, 0x8D5635, 0x4D3226, Snow) with { Pattern = 9f, Band = 0.5f }, // Copper
        ],
        ["raven"] = [Paint(0x3A3C43, 0x2B2D33, 0x1B1C21, Red) with { Pattern = 2f, Band = 0.6f }],
        ["vulture"] = [Paint(0x7C2426, 0x54191D, 0x231417, Amber) with { Pattern = 6f, Band = 0.5f }],
        ["pelican"] = [Paint(0xE9EAE6, 0xDADDDC, 0x3E6E8C, Amber) with { Patches = 0.4f, Band = 0.8f }],
    };

    /// <summary>
    /// The radome is the dark colour made a quarter brighter. A channel above 204 would exceed 1.
    /// </summary>
    static PaintScheme Paint(int light, int middle, int dark, Vector3 accent) => new()
    {
        Light = Colour(light),
        Middle = Colour(middle),
        Dark = Colour(dark),
        Accent = accent,
        Radome = Colour(dark) * 1.25f,
    };

    /// <summary>
    /// Red is not masked, so the number must not exceed 0xFFFFFF. The shift binds before the mask:
    /// 0x999EA2 gives 153, 158 and 162, or about 0.6, 0.62 and 0.635.
    /// </summary>
    static Vector3 Colour(int hex) => new Vector3(hex >> 16, hex >> 8 & 255, hex & 255) / 255f;
}
