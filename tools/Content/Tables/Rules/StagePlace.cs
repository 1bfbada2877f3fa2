using System.Globalization;
using System.Numerics;
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

/// <summary>The battle area of a stage and where the player starts in it.</summary>
sealed record StagePlace(Vector3 Start, Vector3 Centre, Vector2 Half, float Angle)
{
    /// <summary>Reads a stage's area. Null when one of its positions has the wrong format.</summary>
    public static StagePlace? Of(Configs.GamestageData stage) =>
        Numbers(stage.spawnPos) is [var x, var y, var z] && Numbers(stage.areaCenter) is [var cx, var cy, var cz]
        && Numbers(stage.areaHalfSize) is [var hx, var hz] && Numbers(stage.spawnEuler) is { Length: 3 }
            ? new(new(x, y, z), new(cx, cy, cz), new(hx, hz), stage.areaAngle)
            : null;

    /// <param name="margin">smallest distance between the point and the border</param>
    public bool Holds(Vector3 point, float margin = 0)
    {
        Vector3 local = Vector3.Transform(point - Centre, Quaternion.CreateFromYawPitchRoll(-Angle * MathF.PI / 180, 0, 0));
        return MathF.Abs(local.X) <= Half.X - margin && MathF.Abs(local.Z) <= Half.Y - margin;
    }

    static float[]? Numbers(string text)
    {
        float[] numbers = text.Split(',').Select(part => float.TryParse(part, CultureInfo.InvariantCulture, out float number) ? number : float.NaN).ToArray();
        return numbers.Any(float.IsNaN) ? null : numbers;
    }
}
