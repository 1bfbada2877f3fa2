/*
 * Flies a pooled wreck from the moment a plane is shot down until it explodes. Init must follow
 * each spawn: it resets the state, copies the plane's pose and takes over its model. OnUpdate then
 * moves the wreck, with pitch and roll on two nested pivots so that they don't disturb the flight
 * direction. Time running out or a contact with ground or water leads to End, which returns the
 * wreck to its pool.
 */
using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Wreck of a plane that was shot down. It takes over the plane's model, slows down, noses down and rolls, and explodes after a moment or when it
/// hits the ground.</summary>
public sealed class OtherDropEffect : Component
{
    public const string PitchPivot = "Pitch", RollPivot = "Roll";

    const float FirstFallSpeed = 75f, Gravity = 20f, PitchRate = 35f;
    const float UsualSeconds = 2.2f, UsualRoll = 180f, UsualPitch = 65f;

    SceneObject pitchPivot = null!, rollPivot = null!;
    SceneObject? model;
    float speed, braking, fallSpeed, elapsed, duration, pitch, mostPitch, rollSpeed, firstSize;

    public bool falling { get; private set; }

    public void Init(SceneObject plane, float speed, bool randomize)
    {
        // Seeded with the plane's id, so the same plane gets the same values, and each value has
        // its own seed.
        float Pick(int seed, float low, float high) => Smooth.Lerp(low, high, Noise.Random(plane.Id, seed));
        duration = randomize ? Pick(1, 1.5f, 2.9f) : UsualSeconds;
        rollSpeed = randomize ? Pick(2, 160f, 300f) : UsualRoll;
        mostPitch = randomize ? Pick(3, 55f, 85f) : UsualPitch;
        this.speed = speed;
        // Chosen so that the forward speed reaches zero just as the time runs out.
        braking = speed / duration;
        fallSpeed = FirstFallSpeed;
        elapsed = pitch = 0f;
        Object.SetPose(plane.Position, plane.Rotation);
        pitchPivot = Object.Find(PitchPivot)!;
        rollPivot = pitchPivot.Find(RollPivot)!;
        pitchPivot.LocalRotation = Quaternion.Identity;
        TakeModel(plane);
        falling = true;
    }

    protected override void OnUpdate()
    {
        if (!falling)
            return;
        // The last step is cut to the time that is left, so a slow frame can't carry the wreck too
        // far.
        float step = MathF.Min(Clock.Delta, duration - elapsed), before = fallSpeed;
        speed = MathF.Max(speed - braking * step, 0f);
        fallSpeed += Gravity * step;
        // Falls by the mean of the old and new fall speed, which is exact for steady gravity. In
        // the usual 2.2 seconds the speed grows from 75 to 119, and the wreck drops 97 × 2.2 =
        // 213.4 units.
        Object.Position += Object.Forward * (speed * step) - Vector3.UnitY * ((before + fallSpeed) / 2f * step);
        pitch = MathF.Min(pitch + PitchRate * step, mostPitch);
        pitchPivot.LocalRotation = Space.Euler(pitch, 0f, 0f);
        rollPivot.Rotate(new Vector3(0f, 0f, rollSpeed * step));
        // distant planes are drawn larger; the wreck keeps that size until the player comes near
        rollPivot.LocalScale = new Vector3(MathF.Min(firstSize, SeenSize.At(Object.Position)));
        elapsed += step;
        if (elapsed >= duration)
            End();
    }

    protected override void OnContactEnter(in Contact contact)
    {
        int layer = contact.Other.Object.Layer;
        // Once End has run, falling is false and further contacts do nothing.
        if (!falling || layer is not (FightConst.LAYER_TERRAIN or FightConst.LAYER_WATER or FightConst.LAYER_16 or FightConst.LAYER_21))
            return;
        if (layer == FightConst.LAYER_WATER)
            BurstMgr.Instance.M_WaterExplosion(contact.OwnPosition);
        else
            BurstMgr.Instance.BuildingExplosion(contact.OwnPosition);
        End();
    }

    void TakeModel(SceneObject plane)
    {
        // The roll pivot takes over the plane's bank and scale, so the model doesn't jump when it
        // changes parents.
        SceneObject? lean = plane.Find(PlaneAICtrl.BankPivot);
        rollPivot.SetLocalPose(lean?.LocalPosition ?? Vector3.Zero, lean?.LocalRotation ?? Quaternion.Identity);
        rollPivot.LocalScale = lean?.LocalScale ?? Vector3.One;
        firstSize = rollPivot.LocalScale.X;
        model = lean is { Children.Count: > 0 } ? lean.Children[0] : null;
        model?.SetParent(rollPivot, keepWorldPose: false);
    }

    void End()
    {
        falling = false;
        model?.Destroy();
        model = null;
        // Read before the object goes back to the pool, where its pose may no longer be the
        // wreck's.
        Vector3 here = Object.Position;
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_PLANE_WRECK, Object);
        BurstMgr.Instance.BigExplosion(here, Object.Forward * speed - Vector3.UnitY * fallSpeed);
    }
}
