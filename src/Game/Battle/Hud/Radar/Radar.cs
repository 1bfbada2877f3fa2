/*
 * Pairs a list of units with a parallel list of arrows by index. A new or lost player, and a unit
 * that joins or leaves, leads to the same full pass: the arrows are cleared, missing ones are
 * created, and arrow i is tied to unit i. The static methods reach the live component through a
 * shared reference and do nothing while there is none. Init must supply the layer before a player
 * and a unit exist together, because the first arrow is put there.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Arrows from the player's plane to all units of the battle. Nothing in the game uses it: <see cref="RadarMap"/> has its own arrows.</summary>
public sealed class Radar : Component
{
    readonly record struct OtherPlayer(SceneObject player, PlayerType playertype);

    static Radar? current;
    readonly List<OtherPlayer> others = new(4);
    readonly List<ScreenArrow> arrows = new(4);
    UiComponent layer = null!;
    SceneObject? player;

    public static void AddOtherUnitInRadar(SceneObject unit, PlayerType side) => current?.AddUnit(unit, side);

    public static void RemoveOtherUnitInRadar(SceneObject unit) => current?.RemoveUnit(unit);

    public void Init(UiComponent arrowLayer) => layer = arrowLayer;

    protected override void OnAwake()
    {
        current = this;
        this.Listen(FightConst.PLAYER_CREATED, SetPlayer);
        this.Listen(FightConst.PLAYER_DEAD, () => SetPlayer(null));
        this.Listen(FightConst.UNIT_ADDED, (unit, side) => AddUnit(unit.Object, side));
        this.Listen(FightConst.UNIT_DEAD_OBJECT, RemoveUnit);
    }

    protected override void OnRelease() => current = null;

    void SetPlayer(SceneObject? plane)
    {
        player = plane;
        RefreshArrows();
    }

    void AddUnit(SceneObject unit, PlayerType side)
    {
        // A unit reported twice, by the event and by the static method, still gets one arrow.
        if (others.Exists(other => other.player == unit))
            return;
        others.Add(new(unit, side));
        RefreshArrows();
    }

    void RemoveUnit(SceneObject unit)
    {
        // Also drops entries whose object is gone, so a missed removal does not leave an arrow on
        // a dead unit.
        others.RemoveAll(other => other.player == unit || !other.player.Exists());
        RefreshArrows();
    }

    /// <summary>Assigns arrow i to unit i, and creates missing arrows.</summary>
    void RefreshArrows()
    {
        // Must come first: when three units become two, the third arrow gets no new pair below and
        // would keep pointing at its old target.
        HideAllArrows();
        if (!player.Exists())
            return;
        CreateArrows();
        for (int i = 0; i < others.Count; i++)
            arrows[i].setSrcAndTargetTF(ScreenArrowType.MilitaryUnit, player, others[i].player);
    }

    void HideAllArrows() => arrows.ForEach(static arrow => arrow.setSrcAndTargetTF(ScreenArrowType.MilitaryUnit, null, null));

    void CreateArrows()
    {
        // The list grows but does not shrink; surplus arrows stay cleared until more units come.
        while (arrows.Count < others.Count)
            arrows.Add(MissileRadar.PutArrow(layer, ScreenArrowType.MilitaryUnit));
    }
}
