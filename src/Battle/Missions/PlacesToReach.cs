namespace Saltwing.Battle;

/// <summary>A place that the player has to fly through, from the water up.</summary>
public readonly record struct PlaceLaid(SceneObject Place);

/// <summary>Lays places that tell when the player's plane comes through.</summary>
public static class PlacesToReach
{
    public const float Height = 1700f;

    const float Width = 900f;

    /// <summary>Where the mark of the next one hangs.</summary>
    const float MarkHeight = 900f;

    static List<SceneObject> All => Session.Get<List<SceneObject>>();

    /// <summary>The next one that the player has to reach, in the order in which they lie.</summary>
    public static SceneObject? Next => All.Find(static place => place.Exists());

    public static void Lay(params ReadOnlySpan<Vector3> places)
    {
        All.Clear();
        foreach (Vector3 at in places)
        {
            var place = new SceneObject("Place to reach") { Position = at, Tag = UnitsCreator.TagOf(Camps.Red), Layer = FightConst.LAYER_17 };
            place.Add(new Collider { Size = new Vector3(Width, Height, Width), Centre = new Vector3(0f, Height / 2f, 0f) });
            place.Add<ArrivalPosition>();
            All.Add(place);
            Messenger.Tell(new PlaceLaid(place));
        }
        MarkNext();
    }

    /// <summary>The next one has a name and a distance, wherever the player looks.</summary>
    internal static void MarkNext()
    {
        if (Next is not { } place)
            return;
        UnitWrap mark = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Waymark, camp = Camps.Blue, misTgtType = MisTgtType.cantLock,
            position = place.Position + Vector3.UnitY * MarkHeight,
        })!.Get<UnitWrap>()!;
        mark.unitAction.unitAlias = I18n.Translate("battle/nextPlace");
        mark.unitAction.Tell();
        place.Get<ArrivalPosition>()!.Mark = mark;
    }
}
