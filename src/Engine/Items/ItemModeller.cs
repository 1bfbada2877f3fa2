using System.Globalization;
using System.Numerics;

namespace Saltwing.Engine;

/// <summary>
/// Builds the 3D model of an item from a description. For weapons, lengths are in metres. z points to the nose, y up, x to the right.
/// <code>
/// paint RRGGBB   metal m rough        colour and gloss of the next parts: metal 0 to 1, rough 0 to 1
/// worn metres                         the next parts are painted metal sheets of this width, with joints, rivets and dirt
/// body length radius nose             a rocket that starts at z 0; "tip RRGGBB" colours its nose, "eye RRGGBB" adds a window for its seeker
/// blunt length radius tail            a bomb, round at the front and narrow at the tail
/// band z width RRGGBB                 a ring around the last body
/// fins z chord span sweep count       around the last body, swept back
/// name TEXT z height                  a name on both sides of the last body
/// block x y z  width height depth     a box, by its centre and size; "roof part" before it makes the top smaller
/// rod x y z  x y z  radius radius     a rod between two points, with a radius for each end
/// plate sides radius hole height      a flat plate that stands on y 0; 6 sides make a nut, 40 a coin
/// barrel x y z  length radius         a gun barrel with a perforated jacket and a muzzle brake
/// breech x y z  width height depth    a receiver with lid, buffer and handle
/// belt x y z  count radius            an ammunition belt that hangs out of a breech
/// cells x y z  columns rows apart radius   upright tubes with caps in the colour of the tip
/// tube x y z  length radius           a launch tube that points forward, with a round in it
/// cable x y z  x y z  sag radius
/// at x y z                            origin of the next parts
/// again x y z  times                  repeats all parts so far, each time shifted further
/// view yaw pitch roll
/// </code>
/// </summary>
sealed partial class ItemModeller
{
    const int Around = 28;

    /// <summary>Detail of the mesh for distant items, and the distance from which it is used, in multiples of the item's radius.</summary>
    const float FarDetail = 0.3f, FarSizes = 12f;

    const float Edges = 0.012f, ShadeReach = 0.5f;
    const int ShadeRays = 10;

    static readonly Vector3 SideView = new(-112, 14, 12);

    readonly string[] words;
    MeshBuilder builder = new();
    int next;
    Vector3 place, shift, view, tip;
    Vector3? eye;
    float radius, roof;

    Vector3 Origin => place + shift;

    public ItemModeller(string description) => words = description.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <param name="sheet">skin of painted metal</param>
    public ItemModel Build(Skin? sheet)
    {
        Mesh near = Shape(1f), far = Shape(FarDetail);
        var model = new Model("Item") { Mesh = near, FarMesh = far, FarDistance = near.Radius * FarSizes, Material = new Material { Skin = sheet } };
        return new ItemModel(model, view);
    }

    Mesh Shape(float detail)
    {
        builder = new MeshBuilder { Detail = detail, Bevel = Edges };
        (next, place, shift, view, tip, eye, radius, roof) = (0, Vector3.Zero, Vector3.Zero, SideView, new(0.17f, 0.2f, 0.23f), null, 0.1f, 1f);
        Run(words.Length);
        if (detail >= 1f)
            builder.ContactShade(ShadeReach, ShadeRays);
        return builder.Build();
    }

    void Run(int end)
    {
        while (next < end)
            Do(words[next++]);
    }

    void Do(string word)
    {
        switch (word)
        {
            case "paint": builder.Colour = Paint(); break;
            case "metal": builder.Surface = new Surface(Number(), Number()); break;
            case "worn": builder.Sheet = Number(); break;
            case "tip": tip = Paint(); break;
            case "eye": eye = Paint(); break;
            case "body": Body(Number(), Number(), Number()); break;
            case "blunt": Blunt(Number(), Number(), Number()); break;
            case "band": Band(Number(), Number(), Paint()); break;
            case "fins": Fins(Number(), Number(), Number(), Number(), (int)Number()); break;
            case "name": Name(Word(), Number(), Number()); break;
            case "roof": roof = Number(); break;
            case "block": builder.Box(Origin + Point(), Point() / 2, roof, roof); break;
            case "rod": builder.Post(Origin + Point(), Origin + Point(), Number(), Number(), Around); break;
            case "plate": Plate((int)Number(), Number(), Number(), Number()); break;
            case "barrel": Barrel(Origin + Point(), Number(), Number()); break;
            case "breech": Breech(Origin + Point(), Point() / 2); break;
            case "belt": Belt(Origin + Point(), (int)Number(), Number()); break;
            case "cells": Cells(Origin + Point(), (int)Number(), (int)Number(), Number(), Number()); break;
            case "tube": Tube(Origin + Point(), Number(), Number()); break;
            case "cable": builder.Hose(Origin + Point(), Origin + Point(), Vector3.UnitY * -Number(), Number()); break;
            case "at": place = Point(); break;
            case "again": Again(next - 1, Point(), (int)Number()); break;
            case "view": view = Point(); break;
            default: throw new FormatException($"no word for items: {word}");
        }
    }

    void Plate(int sides, float wide, float hole, float height)
    {
        Vector3 Edge(int i, float r, float y)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / sides);
            return Origin + new Vector3(r * sin, y, r * cos);
        }
        // bevelled edges, which catch the light
        float bevel = MathF.Min(height * 0.2f, wide * 0.08f);
        (float Radius, float Y)[] profile = [(hole, 0), (wide, 0), (wide, height - bevel), (wide - bevel, height), (hole, height), (hole, 0)];
        for (int i = 0; i < sides; i++)
        {
            for (int k = 0; k + 1 < profile.Length; k++)
            {
                var (a, b) = (profile[k], profile[k + 1]);
                Vector3 inside = Edge(i, (wide + hole) / 2, height / 2);
                if (a != b && (a.Radius > 0 || b.Radius > 0))
                    builder.Face(Edge(i, a.Radius, a.Y), Edge(i + 1, a.Radius, a.Y), Edge(i + 1, b.Radius, b.Y), Edge(i, b.Radius, b.Y), inside);
            }
        }
    }

    void Again(int before, Vector3 further, int times)
    {
        var (after, start) = (next, shift);
        for (int i = 1; i <= times; i++)
        {
            (next, place, shift) = (0, Vector3.Zero, start + further * i);
            Run(before);
        }
        (next, place, shift) = (after, Vector3.Zero, start);
    }

    Vector3 Point() => new(Number(), Number(), Number());

    Vector3 Paint()
    {
        string word = Word();
        if (word.Length != 6 || !uint.TryParse(word, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out _))
            throw new FormatException($"no colour: {word}");
        Colour colour = Colour.Hex(word);
        return new Vector3(colour.R, colour.G, colour.B);
    }

    float Number() => NamedLines.Number(Word());

    string Word() => next < words.Length ? words[next++] : throw new FormatException("the description ends too early");
}
