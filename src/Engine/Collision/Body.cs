using System.Numerics;

namespace Saltwing.Engine;

enum Core : byte { Box, Point, Line, Terrain, Water }

/// <summary>A collider prepared for collision tests: a core shape in world space and the radius around it.</summary>
struct Body
{
    /// <summary>Least half size of a shape. Supply drops come with a height of 0.</summary>
    const float Thinnest = 0.05f;

    public Core Core;
    public bool Trigger, Projectile, Moved, Listed, InGrid;
    /// <summary>True during the first path after the collider was switched on or jumped.</summary>
    public bool New;
    public float Round, Reach;
    public Vector3 Centre, From;
    public Vector3 X, Y, Z, Half;

    /// <summary>Half the size of the upright box around the shape.</summary>
    public Vector3 Extent;

    public CellRange Cells;

    ColliderShape shape;
    Vector3 size;
    Quaternion rotation;

    public void Form(ColliderShape shape, Vector3 size, Quaternion rotation)
    {
        // most flying objects keep their rotation from frame to frame
        if (rotation == this.rotation && size == this.size && shape == this.shape)
            return;
        (this.shape, this.size, this.rotation) = (shape, size, rotation);
        Turn(rotation);
        Shape(shape, size);
    }

    void Turn(Quaternion q)
    {
        float x2 = q.X + q.X, y2 = q.Y + q.Y, z2 = q.Z + q.Z;
        float xx = q.X * x2, yy = q.Y * y2, zz = q.Z * z2, xy = q.X * y2, xz = q.X * z2, yz = q.Y * z2;
        float wx = q.W * x2, wy = q.W * y2, wz = q.W * z2;
        X = new Vector3(1 - yy - zz, xy + wz, xz - wy);
        Y = new Vector3(xy - wz, 1 - xx - zz, yz + wx);
        Z = new Vector3(xz + wy, yz - wx, 1 - xx - yy);
    }

    void Shape(ColliderShape shape, Vector3 size)
    {
        Half = Vector3.Max(Vector3.Abs(size) * 0.5f, new Vector3(Thinnest));
        Round = 0f;
        switch (shape)
        {
            case ColliderShape.Box:
                Core = Core.Box;
                Reach = Half.Length();
                break;
            case ColliderShape.Sphere:
                Core = Core.Point;
                Round = Reach = MathF.Max(Half.X, MathF.Max(Half.Y, Half.Z));
                break;
            case ColliderShape.Capsule:
                // the line inside a capsule always runs along its Z
                if (Half.X > Half.Y && Half.X > Half.Z)
                    (X, Y, Z, Half) = (Y, Z, X, new Vector3(Half.Y, Half.Z, Half.X));
                else if (Half.Y > Half.Z)
                    (X, Y, Z, Half) = (Z, X, Y, new Vector3(Half.Z, Half.X, Half.Y));
                Core = Core.Line;
                Round = MathF.Max(Half.X, Half.Y);
                Reach = Half.Z;
                Half.Z -= Round;
                break;
            case ColliderShape.Terrain:
                Core = Core.Terrain;
                break;
            case ColliderShape.Water:
                Core = Core.Water;
                break;
        }
        Extent = Core switch
        {
            Core.Box => Vector3.Abs(X) * Half.X + Vector3.Abs(Y) * Half.Y + Vector3.Abs(Z) * Half.Z,
            Core.Line => Vector3.Abs(Z) * Half.Z + new Vector3(Round),
            _ => new Vector3(Round),
        };
    }
}
