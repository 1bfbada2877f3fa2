/*
 * Lets tests run drawing code where the picture does not matter. The overrides have empty bodies,
 * so they read no argument and keep no state, and Save and Restore need not be paired here. A test
 * that wants to record certain commands can derive from this class and override just those,
 * because the methods stay virtual.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>A canvas that accepts all commands and draws nothing.</summary>
public class BlankCanvas : Canvas
{
    public override void Save() { }
    public override void Restore() { }
    public override void Transform(in Matrix3x2 local) { }
    public override void Fade(float alpha) { }
    public override void Clip(Rect area, float fadeEdge = 0f) { }
    public override void Plate(Rect area, in Plate plate) { }
    public override void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours) { }
    public override void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false) { }
    public override void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour) { }
    public override void Disc(Vector2 centre, float radius, Colour colour) { }
    public override void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style) { }
    public override void Icon(string name, Rect area, Colour colour) { }
    public override void Picture(string address, Rect area, Colour tint, Rect? part = null) { }
}
