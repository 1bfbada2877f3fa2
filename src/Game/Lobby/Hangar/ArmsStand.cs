using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Two posts below a weapon that is shown without a plane. They rise until they touch it.</summary>
sealed class ArmsStand : Component
{
    const string Post = "Post", Column = "Column", Pad = "Pad";

    /// <summary>Distance from the middle of the weapon to each post, as a share of its length.</summary>
    const float Apart = 0.24f;

    const float PadHeight = 0.22f;

    public static SceneObject Place()
    {
        SceneObject stand = Kit.Once("stand", static () => new Model("Stand") { Parts = [Leg, Leg] }).Place();
        stand.Add<ArmsStand>();
        return stand;
    }

    /// <param name="thing">the weapon in its final position</param>
    public void Carry(SceneObject thing)
    {
        var meshes = new List<MeshRenderer>();
        thing.Collect(meshes);
        if (meshes.MaxBy(static m => m.Mesh!.Radius) is not { Mesh: { } mesh } body)
            return;
        float away = Apart * (mesh.High.Z - mesh.Low.Z);
        foreach (SceneObject post in Object.Children)
        {
            Vector3 foot = body.Object.ToWorld(Foot(mesh, mesh.Centre + Vector3.UnitZ * away));
            post.SetPose(foot with { Y = 0f }, body.Object.Rotation);
            post.Find(Pad)!.LocalPosition = new Vector3(0f, foot.Y, 0f);
            post.Find(Column)!.LocalScale = new Vector3(1f, foot.Y - PadHeight, 1f);
            away = -away;
        }
    }

    /// <summary>Finds the point where a post touches the weapon. It may be beside the middle, as a barrel is thin
    /// and a belt of ammunition hangs on one side only.</summary>
    static Vector3 Foot(Mesh mesh, Vector3 place)
    {
        const float Step = 0.02f;
        const int Steps = 30;
        for (int i = 0; i < Steps; i++)
        {
            float x = place.X + (i % 2 == 0 ? i : -i - 1) * Step / 2f;
            if (mesh.FootAt(x, place.Z) is { } height)
                return new Vector3(x, height, place.Z);
        }
        return place with { Y = mesh.Low.Y };
    }

    static Model Leg => Kit.Machine(Post, 1f, static m =>
    {
        m.In(Finish.Rail).Post(new(0, 0, 0), new(0, 0.14f, 0), 0.95f, 0.8f, 32);
        m.In(Finish.Gun).Post(new(0, 0.14f, 0), new(0, 0.62f, 0), 0.2f, 0.17f, 16);
        for (int i = 0; i < 4; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 4f);
            m.In(Finish.Rail).Post(new(cos * 0.66f, 0.1f, sin * 0.66f), new(cos * 0.15f, 0.56f, sin * 0.15f), 0.045f, 0.045f, 8);
            m.In(Finish.Steel).Post(new(cos * 0.66f, 0.12f, sin * 0.66f), new(cos * 0.66f, 0.2f, sin * 0.66f), 0.08f, 0.07f, 6);
        }
    }, Kit.Machine(Column, 1f, static m => m.In(Finish.Rail).Post(new(0, 0, 0), new(0, 1, 0), 0.1f, 0.1f, 16)),
        Kit.Machine(Pad, 1f, static m =>
        {
            m.In(Finish.Rail).Box(0, -0.17f, 0, 0.3f, 0.05f, 0.2f);
            m.In(Finish.Rubber).Box(0, -0.06f, 0, 0.3f, 0.06f, 0.2f);
            m.In(Finish.Steel).Post(new(0, -0.3f, 0), new(0, -0.2f, 0), 0.14f, 0.14f, 16);
        }));
}
