namespace Saltwing.Game;

/// <summary>Grid of light at the border of the battle area. It appears when the player comes near, and does not move while he flies along it.</summary>
public sealed class AreaFence : Component, ISpeckSource
{
    /// <summary>Distance from which on the grid can be seen, and radius of its visible part.</summary>
    const float Reach = 3200f, Radius = 1900f;

    /// <summary>Distance for the upper border, which is shorter because planes fight high and climb slowly.</summary>
    const float ReachUp = 1000f;

    /// <summary>Distance below which the grid fades again, so that it does not dazzle a pilot who flies through it.</summary>
    const float Close = 400f;

    const float Mesh = 250f, Thick = 1.1f;

    static readonly Vector3 light = new(1.1f, 0.05f, 0.03f);

    public void Add(List<Speck> specks, Camera camera)
    {
        // film cameras show no border
        if (camera != BattleCamMgr.Instance.mainCam)
            return;
        Vector3 player = FightUnitsInfo.Instance.PlayerPosition, centre = TerrainFlyRange.centerPoint;
        Vector3 alongX = Flat(TerrainFlyRange.xHoriz), alongZ = Flat(TerrainFlyRange.zHoriz);
        Vector3 off = player - centre;
        Wall(specks, player, alongX, alongZ, Vector3.UnitY, TerrainFlyRange.horizLimit.X, Reach, Vector3.Dot(off, alongX));
        Wall(specks, player, alongZ, alongX, Vector3.UnitY, TerrainFlyRange.horizLimit.Y, Reach, Vector3.Dot(off, alongZ));
        Wall(specks, player, Vector3.UnitY, alongX, alongZ, TerrainFlyRange.maxHeigh, ReachUp, player.Y);
    }

    protected override void OnEnabled() => World.View.Show(this);

    protected override void OnDisabled() => World.View.Hide(this);

    static Vector3 Flat(Vector2 way) => new(way.X, 0f, way.Y);

    /// <param name="outwards">direction across the border; there is one on each side of the middle</param>
    /// <param name="at">the player's position along that direction, from the middle</param>
    static void Wall(List<Speck> specks, Vector3 player, Vector3 outwards, Vector3 u, Vector3 v, float half, float reach, float at)
    {
        float left = half - MathF.Abs(at);
        if (left > reach)
            return;
        float strength = Smooth.Clamp01(1.3f * (1f - left / reach)) * Smooth.Lerp(0.3f, 1f, MathF.Abs(left) / Close);
        Vector3 foot = player + outwards * (MathF.Sign(at) * left);
        float uPlayer = Vector3.Dot(foot, u), vPlayer = Vector3.Dot(foot, v);
        float uFirst = MathF.Ceiling((uPlayer - Radius) / Mesh) * Mesh, vFirst = MathF.Ceiling((vPlayer - Radius) / Mesh) * Mesh;
        for (float a = uFirst - uPlayer; a < Radius; a += Mesh)
        {
            for (float b = vFirst - vPlayer; b < Radius; b += Mesh)
            {
                Vector3 knot = foot + u * a + v * b;
                Thread(specks, knot, u * Mesh, strength, a + Mesh / 2f, b);
                Thread(specks, knot, v * Mesh, strength, a, b + Mesh / 2f);
            }
        }
    }

    /// <param name="a">distance from the player to the middle of the line, together with <paramref name="b"/></param>
    static void Thread(List<Speck> specks, Vector3 from, Vector3 way, float strength, float a, float b)
    {
        float inside = MathF.Max(0f, 1f - (a * a + b * b) / (Radius * Radius)), seen = strength * inside * inside;
        if (seen > 0.02f)
            specks.Add(new Speck
            {
                Shape = SpeckShape.Ribbon, Position = from, Way = way, Size = Thick, EndSize = Thick, Colour = light * seen, Cover = 0.8f * seen,
            });
    }
}
