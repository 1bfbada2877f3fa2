namespace Saltwing.Battle;

/// <summary>Rockets rise through the rain, guided by a flying boat above the clouds.</summary>
public sealed class MapCtl_Stroy_12 : StoryMission
{
    const float CurtainSeconds = 1f;

    /// <summary>Height above which it does not rain, in metres.</summary>
    const float DrySky = 2600f;

    /// <summary>Wave in which the enemies stay below the clouds, so that the player can see them.</summary>
    const int PatrolWave = 11201;
    const float BelowTheClouds = 1700f;

    /// <summary>Height limit that no plane can reach.</summary>
    const float OpenSky = 900000f;

    static readonly Vector3[] circuit =
    [
        new(-7280f, 3000f, 3587f), new(-6426f, 3000f, 3622f), new(-6006f, 3000f, 3995f), new(-6441f, 3000f, 4504f), new(-8007f, 3000f, 4476f),
        new(-8390f, 3000f, 4008f), new(-7998f, 3000f, 3624f),
    ];

    SceneObject? missile;

    protected override float CombatCeiling => currentWave == PatrolWave ? BelowTheClouds : base.CombatCeiling;

    protected override IEnumerator<Wait> Routine(int wave)
    {
        missile = null;
        yield return Wait.For(FirstWave());
        if (missile.Exists())
            yield return Wait.For(LookUp(missile));
    }

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if ((UnitSpecificType)row.unitSpecificType == UnitSpecificType.BossPlane)
            Circle(unit, circuit);
        if ((UnitSpecificType)row.unitSpecificType != UnitSpecificType.Missile)
            return;
        missile = unit;
        unit.Add<Rise>();
    }

    /// <summary>While there is a rocket to chase, dialogue waits until the player has left the clouds.</summary>
    protected override IEnumerator<Wait> TalkInFight(int story)
    {
        yield return Wait.While(() => missile.Exists() && !(playerObject.Exists() && playerObject.Position.Y > DrySky));
        yield return Wait.For(base.TalkInFight(story));
    }

    /// <summary>Moves the player to a place below the rocket, looking up at it, because the player could not find the target otherwise.</summary>
    IEnumerator<Wait> LookUp(SceneObject rocket)
    {
        TerrainFlyRange.SetPlayerFlyMaxHeight(OpenSky);
        Messenger.Tell(new CurtainMoved(Closed: true, CurtainSeconds));
        yield return CurtainSeconds;
        yield return Wait.While(IsPlayerMissingAtWave);
        if (rocket.Exists())
        {
            Vector3 below = rocket.Position - new Vector3(0f, Rise.Height, 0f);
            below.Y = MathF.Max(below.Y, Ground.HeightAt(below.X, below.Z) + Rise.Height / 10f);
            PutPlayer(below, Space.Look(rocket.Position - below, -playerObject!.Forward));
        }
        yield return CurtainSeconds;
        Messenger.Tell(new CurtainMoved(Closed: false, CurtainSeconds));
    }
}

/// <summary>Lifts a rocket to its final height, where it stays.</summary>
public sealed class Rise : Component
{
    public const float Height = 3000f;

    const float Speed = 300f;

    float left = Height;

    protected override void OnUpdate()
    {
        float step = MathF.Min(left, Speed * Clock.Delta);
        left -= step;
        Object.Position += new Vector3(0f, step, 0f);
    }
}
