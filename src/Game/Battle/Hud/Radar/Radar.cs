using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>An arrow to the next place that waits for a drop, for a pilot who looks straight down to see where his own will land.</summary>
public sealed class Radar : Component
{
    readonly record struct OtherPlayer(SceneObject player, PlayerType playertype);

    readonly List<OtherPlayer> others = new(4);
    readonly List<ScreenArrow> arrows = new(4);
    UiComponent layer = null!;
    SceneObject? player;
    bool looksDown;

    public void Init(UiComponent arrowLayer)
    {
        layer = arrowLayer;
        this.Listen(FightConst.PLAYER_CREATED, created =>
        {
            player = created;
            RefreshArrows();
        });
        this.Listen(FightConst.PLAYER_DEAD, () =>
        {
            (player, looksDown) = (null, false);
            RefreshArrows();
        });
        this.Listen(FightConst.UNIT_ADDED, (unit, side) => AddUnit(unit.Object, side));
        this.Listen(FightConst.UNIT_DEAD_OBJECT, RemoveUnit);
        this.Listen(Constant.LOCK_CAMERA, on =>
        {
            looksDown = on;
            RefreshArrows();
        });
    }

    public void AddUnit(SceneObject unit, PlayerType side)
    {
        if (others.Exists(other => other.player == unit))
            return;
        others.Add(new(unit, side));
        RefreshArrows();
    }

    public void RemoveUnit(SceneObject unit)
    {
        others.RemoveAll(other => other.player == unit || !other.player.Exists());
        RefreshArrows();
    }

    protected override void OnLateUpdate()
    {
        if (!looksDown || TimeEx.IsPaused)
            return;
        Camera camera = BattleCamMgr.Instance.CurrentCamera;
        int next = Next();
        for (int i = 0; i < others.Count; i++)
        {
            if (i == next)
                arrows[i].MyUpdate(camera, Clock.Delta);
            else
                arrows[i].Hide(true);
        }
    }

    /// <summary>The nearest place; −1 when none waits.</summary>
    int Next()
    {
        int next = -1;
        float nearest = float.MaxValue;
        for (int i = 0; i < others.Count; i++)
        {
            if (others[i].player is not { Destroyed: false } place
                || place.Get<UnitWrap>()?.unitAction is not BuidingUnitAction { isUnlockSupplies: true, isHaveSupplies: false })
                continue;
            float square = Vector3.DistanceSquared(place.Position, FightUnitsInfo.Instance.PlayerPosition);
            if (square < nearest)
                (nearest, next) = (square, i);
        }
        return next;
    }

    /// <summary>Arrow i always serves unit i; arrows are kept for the next ones.</summary>
    void RefreshArrows()
    {
        if (!looksDown || !player.Exists())
        {
            HideAllArrows();
            return;
        }
        CreateArrows();
        for (int i = 0; i < arrows.Count; i++)
            arrows[i].setSrcAndTargetTF(player, i < others.Count ? others[i].player : null);
    }

    void HideAllArrows() => arrows.ForEach(static arrow => arrow.setSrcAndTargetTF(null, null));

    void CreateArrows()
    {
        while (arrows.Count < others.Count)
        {
            FightPage.OffScreenArrow view = FightPage.OffScreenArrow.CreateInstance();
            layer.AddChild(view);
            view.Position = (layer.Size - view.Size) / 2f;
            arrows.Add(new ScreenArrow(view));
        }
    }
}
