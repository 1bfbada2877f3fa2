namespace Saltwing.Battle.Tests;

/// <summary>AI pilots who chase the player.</summary>
public sealed class PursuitTests
{
    /// <summary>The frame rate must not decide how often enemies hit, and neither must the order in which the planes appeared: after a loss, the
    /// player's new plane is younger than its enemies.</summary>
    [Fact]
    public void EnemiesHitAsOftenAtAnyFrameRate()
    {
        int expected = Hits(1f / 144f, playerFirst: true);
        Assert.True(expected > 300);
        foreach (var (frame, playerFirst) in (ReadOnlySpan<(float, bool)>)[(1f / 144f, false), (1f / 20f, true), (1f / 20f, false)])
        {
            int hits = Hits(frame, playerFirst);
            Assert.True(MathF.Abs(hits - expected) < expected * 0.1f,
                $"{hits} instead of {expected} hits, frames of {frame} s, {(playerFirst ? "player" : "enemy")} first");
        }
    }

    /// <summary>A pilot who stays behind the player decides again and again whether to launch a missile. He must not decide more often at a higher
    /// frame rate.</summary>
    [Fact]
    public void MissilesOnTheTailComeAsSoonAtAnyFrameRate() => Assert.Equal(FirstMissile(1f / 20f), FirstMissile(1f / 144f), 0.1f);

    /// <summary>A film may show something in front of a pilot, who stands still then. He must not pull up from it when the film is over.</summary>
    [Fact]
    public void PilotsDoNotLookAroundInAFilm()
    {
        using var field = new Skirmish();
        UnitWrap pilot = field.AddPlane(5, Camps.Red, new Vector3(0f, 1500f, 0f));
        SceneObject shown = field.AddStill(5, Camps.Red, new Vector3(10f, 1500f, 300f)).Object;
        FightMgr.Inst!.isInMovie = true;
        field.Run(1f);
        shown.Destroy();
        FightMgr.Inst.isInMovie = false;
        field.Run(0.4f);
        Assert.Equal(0f, pilot.Object.Forward.Y, 0.01f);
    }

    /// <summary>Average seconds until the first missile of an enemy who is 1450 m behind the player.</summary>
    static float FirstMissile(float frame)
    {
        const int Battles = 100;
        float sum = 0f;
        for (int i = 0; i < Battles; i++)
        {
            using var field = new Skirmish(seed: i + 1);
            field.AddPlayer(new Vector3(0f, 1500f, 0f));
            field.Run(0.2f, frame: frame);
            SceneObject enemy = field.AddPlane(1, Camps.Red, new Vector3(0f, 1500f, -1450f)).Object;
            field.Run(10f, () =>
            {
                enemy.SetPose(field.Player!.Object.Position - Vector3.UnitZ * 1450f, Quaternion.Identity);
                return FightMgr.Inst!.redMissiles.Count == 0;
            }, frame);
            sum += field.Time;
        }
        return sum / Battles;
    }

    /// <summary>Rounds that hit a player who flies in a circle. In each battle, the enemy comes from another side.</summary>
    static int Hits(float frame, bool playerFirst)
    {
        const int Sides = 24;
        var middle = new Vector3(0f, 1500f, 0f);
        int hits = 0;
        for (int i = 0; i < Sides; i++)
        {
            using var field = new Skirmish(seed: i + 1);
            float heading = 360f * i / Sides;
            if (playerFirst)
                field.AddPlayer(middle);
            field.AddPlane(5, Camps.Red, middle - Space.Rotate(Space.Euler(0f, heading, 0f), Vector3.UnitZ) * 900f, heading);
            if (!playerFirst)
                field.AddPlayer(middle);
            FightMgr.Inst!.Listen<RoundHit>(_ => hits++);
            field.Run(0.2f, frame: frame);
            Skirmish.Order(static orders => orders with { Stick = new(0.4f, 0f) });
            field.Run(30f, () =>
            {
                field.Player!.planeProperty.Hp = field.Player.planeProperty.MaxHp;
                return true;
            }, frame);
        }
        return hits;
    }
}
