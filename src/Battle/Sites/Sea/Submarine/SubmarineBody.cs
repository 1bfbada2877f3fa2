namespace Saltwing.Battle;

/// <summary>Body of the submarine, in metres from a point above its deck. When it has surfaced, half of the hull is above the water; when it has
/// dived, only the periscope is.</summary>
public static class SubmarineBody
{
    public const string Tube = "Tube", Silo = "Silo", Scout = "Scout";

    /// <summary>Height of the deck. The doors that can be shot stand on it, 13 metres below the origin.</summary>
    public const float Deck = -16f;

    static readonly (Vector3 Size, Vector3 Centre)[] boxes =
    [
        (new(60, 54, 380), new(0, Deck - 27, -70)), (new(40, 50, 120), new(0, Deck - 27, 180)), (new(36, 44, 120), new(0, Deck - 24, -320)),
        (new(14, 36, 60), new(0, 2, 42)),
    ];

    public static SceneObject Build()
    {
        SceneObject boat = SiteBody.Build("Submarine", [], (new(0, 26, 50), new(0, 26, 54)));
        SiteBody.AddHull(boat, boxes);
        boat.Add<Hatch>();
        Put(Tube, new(-9, -44, 252), new(9, -44, 252));
        Put(Silo, new(-8, Deck, -10), new(8, Deck, -10), new(-8, Deck, -30), new(8, Deck, -30), new(-8, Deck, -50), new(8, Deck, -50));
        Put(Scout, new(0, Deck, 150), new(0, Deck, -120), new(0, Deck, -280));
        return boat;

        void Put(string name, params Vector3[] places)
        {
            for (int i = 0; i < places.Length; i++)
                new SceneObject($"{name}{i + 1}", boat).LocalPosition = places[i];
        }
    }
}
