/*
 * Checks that BatchList keeps the visible order of overlapping elements while it joins them into
 * batches, and that Clipper drops what lies outside its area. The first test paints random
 * rectangles into one array in order and replays the batches into another through the same Paint,
 * so any wrong order shows as a differing cell.
 */
using System.Numerics;
using Saltwing.Window.Interface;

namespace Saltwing.Window.Tests.Interface;

public sealed class BatchTests
{
    const int Side = 48;

    /// <summary>
    /// An element that joins an earlier batch must not move below or above its neighbours. The picture must be the same as when everything is drawn in order.
    /// </summary>
    [Fact]
    public void SortingIntoBatchesKeepsThePicture()
    {
        var chance = new Random(7);
        for (int round = 0; round < 200; round++)
        {
            var list = new BatchList { Screen = new Vector2(Side) };
            var expected = new float[Side, Side];
            for (int id = 1; id <= 40; id++)
            {
                // The right and bottom edges reach 35 + 11 = 46 at most, so Paint stays within the
                // 48 cells.
                int x = chance.Next(Side - 12), y = chance.Next(Side - 12), width = chance.Next(1, 12), height = chance.Next(1, 12);
                bool shade = chance.Next(4) == 0;
                // Both kinds carry the id in W, from where the replay reads it back.
                Vector4 light = shade ? new Vector4(0, 0, 0, id) : new Vector4(id);
                Corner At(int cx, int cy) => new(new Vector2(cx, cy), default, light);
                list.Add((uint)chance.Next(1, 4), At(x, y), At(x + width, y), At(x + width, y + height), At(x, y + height));
                Paint(expected, x, y, x + width, y + height, id);
            }

            var drawn = new float[Side, Side];
            foreach (Batch? batch in list.Batches)
            {
                for (int i = 0; i < batch.Corners.Count; i += 4)
                {
                    // Corners are added clockwise from the upper left, so the first and third span
                    // the rectangle.
                    Vector2 low = batch.Corners[i].At, high = batch.Corners[i + 2].At;
                    Paint(drawn, (int)low.X, (int)low.Y, (int)high.X, (int)high.Y, batch.Corners[i].Light.W);
                }
            }
            Assert.Equal(expected, drawn);
            Assert.True(list.Batches.Count < 30);
        }
    }

    /// <summary>The glow of a focused reward reaches out of its list, whose row has just been scrolled away.</summary>
    [Fact]
    public void AnAreaOutsideAnotherShowsNothing()
    {
        var list = new BatchList { Screen = new Vector2(Side) };
        // The outer area starts at 20 and the inner one ends at 18, so they share no rows. The
        // rectangle from 10 to 30 crosses both and must still vanish.
        var view = ClipArea.Everything.Within(new Vector2(0, 20), new Vector2(Side));
        var clipper = new Clipper(list) { Area = view.Within(Vector2.Zero, new Vector2(Side, 18)) };
        clipper.Add(1, At(10, 10), At(30, 10), At(30, 30), At(10, 30));
        Assert.Empty(list.Batches);

        static Corner At(int x, int y) => new(new Vector2(x, y), default, Vector4.One);
    }

    static void Paint(float[,] picture, int left, int top, int right, int bottom, float value)
    {
        for (int x = left; x < right; x++)
        {
            for (int y = top; y < bottom; y++)
                picture[x, y] = value;
        }
    }
}
