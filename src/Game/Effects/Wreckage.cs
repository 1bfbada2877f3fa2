/*
 * Supplies three scorched pieces of a plane as models, chosen by a number. Each piece is built in
 * a callback that sets the surface first and then a colour ahead of each shape, so one model can
 * hold both painted and sooty parts.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Effects;

/// <summary>Wreck of a plane: a wing, a fin and a piece of the body, all scorched.</summary>
static class Wreckage
{
    static readonly Vector3 paint = new(0.40f, 0.38f, 0.36f), soot = new(0.12f, 0.11f, 0.11f);

    /// <summary>
    /// The remainder picks the piece, so rising numbers cycle through wing, fin and body: 4 gives
    /// 1, the fin. For −1 the remainder is −1, which falls to the body.
    /// </summary>
    public static Model Get(int i) => (i % 3) switch
    {
        0 => Kit.Once("wreck wing", () => Kit.Make("Wing", 1f, m =>
        {
            m.Surface = new Surface(0f, 0.95f);
            m.Colour = paint;
            m.Box(0f, 0.9f, 0f, 1.15f, 1.6f, 0.08f, 0.55f);
            m.Colour = soot;
            m.Box(0f, -1.0f, 0f, 1.3f, 0.35f, 0.10f, 0.9f);
        })),
        1 => Kit.Once("wreck fin", () => Kit.Make("Fin", 1f, m =>
        {
            m.Surface = new Surface(0f, 0.95f);
            m.Colour = paint * 0.8f;
            m.Box(0f, 0.3f, 0f, 0.9f, 1.1f, 0.06f, 0.4f);
            m.Colour = soot;
            m.Box(0.2f, -1f, 0f, 0.8f, 0.25f, 0.3f, 0.8f);
        })),
        _ => Kit.Once("wreck body", () => Kit.Make("Body", 1f, m =>
        {
            m.Surface = new Surface(0f, 0.9f);
            m.Colour = soot * 1.6f;
            m.Rod(0f, 0f, 1.7f, -1.4f, 0.62f, 8);
            m.Colour = paint * 0.7f;
            m.Box(0f, 0.2f, 1.2f, 0.7f, 0.35f, 0.5f, 0.8f);
        })),
    };
}
