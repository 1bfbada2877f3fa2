using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class AimTests : IDisposable
{
    readonly DisplayStage display = new();

    BattleStage Battle => display.Battle;

    AimCtrl Ring => display.Logic.aimCtrl!;

    public void Dispose() => display.Dispose();

    /// <summary>A plane crosses the line of fire. The ring must be red when it is on the plane itself, but not ahead of it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheRingIsRedOverAnEnemy(bool ahead)
    {
        UnitWrap target = Add(new Vector3(-300f, 0f, 800f), 90f);
        int red = 0, frames = 0;
        Battle.Run(1f, () =>
        {
            target.Object.Position += target.Object.Forward * (target.Speed() * BattleStage.Frame);
            Vector3 way = target.Object.Position - Battle.Plane.GunTrans.Position;
            float flight = ahead ? way.Length() / Battle.Plane.cannonProperty.speed : 0f;
            Battle.Player.Forward = way + target.Object.Forward * (target.Speed() * flight);
            frames++;
            red += Ring.OnTarget ? 1 : 0;
            return true;
        });
        Assert.True(ahead ? red == 0 : red > frames * 0.8f, $"red in {red} of {frames} frames");
    }

    /// <summary>
    /// Rounds are wide, so that players need not aim exactly. The ground in front of a gun must not stop them because of this, and neither must a friend beside
    /// their path.
    /// </summary>
    [Theory]
    [InlineData(15f)]
    [InlineData(60f)]
    public void ADiveAtAGunOnLandHitsItWhereTheRingIsRed(float dive)
    {
        UnitWrap gun = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.AirDefenseGun, grade = 1, position = new Vector3(-1200f, 0f, -3200f), doAttack = false,
        })!.Get<UnitWrap>()!;
        Quaternion course = Space.Euler(dive, 0f, 0f);
        Vector3 from = gun.Object.Position - Space.Rotate(course, Vector3.UnitZ) * 500f;
        Battle.AddStill(1, Camps.Blue, Vector3.Lerp(from, gun.Object.Position, 0.5f) + Vector3.UnitX * 20f);
        float whole = gun.unitAction.unitProperty.Hp;
        int red = 0, frames = 0;
        display.Input.Set(Key.Space, true);
        Battle.Run(1f, () =>
        {
            Battle.Player.SetPose(from - (Battle.Plane.GunTrans.Position - Battle.Player.Position), course);
            frames++;
            red += Ring.OnTarget ? 1 : 0;
            return gun.Exists();
        });
        Assert.True(!gun.Exists() || gun.unitAction.unitProperty.Hp < whole, "no round arrives");
        Assert.True(red > frames * 0.8f, $"the ring is red in {red} of {frames} frames");
    }

    [Fact]
    public void AHouseBeforeTheEnemyStopsRoundsAndTheRingKnows()
    {
        UnitWrap target = Add(new Vector3(0f, 0f, 800f), 0f);
        float whole = target.unitAction.unitProperty.Hp;
        new SceneObject("House") { Layer = FightConst.LAYER_16, Position = Vector3.Lerp(Battle.Player.Position, target.Object.Position, 0.5f) }
            .Add(new Collider { Size = new Vector3(200f) });
        int red = 0;
        display.Input.Set(Key.Space, true);
        Battle.Run(0.8f, () =>
        {
            target.Object.Position = Battle.Player.Position + Vector3.UnitZ * 800f;
            red += Ring.OnTarget ? 1 : 0;
            return true;
        });
        Assert.Equal((whole, 0), (target.unitAction.unitProperty.Hp, red));
    }

    /// <summary>Even thin rounds must go where the ring is, at short and long distances.</summary>
    [Theory]
    [InlineData(250f)]
    [InlineData(1000f)]
    public void RoundsGoWhereTheRingStands(float distance)
    {
        Battle.Plane.cannonProperty.bulletSize = 0.5f;
        UnitWrap target = Add(new Vector3(0f, 0f, distance), 0f);
        Vector2 off = default;
        Battle.Run(2f, () =>
        {
            target.Object.Position = Battle.Player.Position + Vector3.UnitZ * distance;
            UiObject marker = target.unitAction.targetRect!.View;
            off = marker.LocalToRoot(marker.Size / 2f) - Ring.ReticlePos;
            Battle.Player.Rotate(new Vector3(off.Y, off.X, 0f) * 0.04f);
            return true;
        });
        Assert.True(Ring.OnTarget, $"the ring is on the plane, {off} beside its middle, and not red");
    }

    UnitWrap Add(Vector3 place, float heading) => Battle.AddStill(1, Camps.Red, Battle.Player.Position + place, heading);
}
