namespace Saltwing.Battle;

/// <summary>Sent when a place has been created that the player has to fly through.</summary>
public readonly record struct PlaceLaid(SceneObject Place);

/// <summary>Creates places that report when the player's plane flies through them.</summary>
public static class PlacesToReach
{
    public const float Height = 1700f;

    const float Width = 900f;

    /// <summary>Height of the marker at the next place, in metres.</summary>
    const float MarkHeight = 900f;

    static List<SceneObject> All => Session.Get<List<SceneObject>>();

    /// <summary>The next place that the player has to reach.</summary>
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

    /// <summary>Puts a marker with a name and a distance on the next place, unless it has one: the player may have reached another place
    /// first.</summary>
    internal static void MarkNext()
    {
        if (Next is not { } place || place.Get<ArrivalPosition>() is not { Mark: null } arrival)
            return;
        UnitWrap mark = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Waymark, camp = Camps.Blue, misTgtType = MisTgtType.cantLock,
            position = place.Position + Vector3.UnitY * MarkHeight,
        })!.Get<UnitWrap>()!;
        mark.unitAction.unitAlias = I18n.Translate("battle/nextPlace");
        mark.unitAction.Tell();
        arrival.Mark = mark;
    }
}
