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

    /// <summary>The pilot drops as soon as his target is in the frame, so the frame must be as large as the area that the drop covers, in windows of every
    /// shape. From high up it must be large enough to be found.</summary>
    [Theory]
    [InlineData(1280, 720, 1500f)]
    [InlineData(1920, 1200, 1500f)]
    [InlineData(2560, 1080, 1500f)]
    [InlineData(1280, 720, 200f)]
    public void TheFrameOfADropIsAsLargeAsTheDrop(int wide, int high, float height)
    {
        DisplayStage.Root.Resize(wide, high);
        Battle.Player.SetPose(new Vector3(0f, height, -6000f), Quaternion.Identity);
        Messenger.BroadcastEvent(Constant.LOCK_CAMERA, true);
        Battle.Run(1f);
        PlaneDrops drops = Battle.Player.Get<PlaneDrops>()!;
        Vector3 aim = drops.Landing!.Value.Point;
        float half = drops.SizeAt(aim) / 2f;
        Camera eye = BattleCamMgr.Instance.CurrentCamera;
        Vector3 across = eye.ToScreen(aim + Vector3.UnitX * half) - eye.ToScreen(aim - Vector3.UnitX * half);
        Vector3 along = eye.ToScreen(aim + Vector3.UnitZ * half) - eye.ToScreen(aim - Vector3.UnitZ * half);
        var covered = new Vector2(across.X, along.Y);
        Vector2 frame = display.Page.crossHairCom.Size;
        Assert.True(Vector2.Distance(frame, covered) < 3f && frame.X >= 48f, $"the frame is {frame} pixels large, the drop {covered}");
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
