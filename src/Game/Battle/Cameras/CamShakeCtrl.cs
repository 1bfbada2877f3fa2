/*
 * Starts a tween on the node at one event and ends it at another. The tween's own end and the end
 * event both lead to End, which restores the resting place stored on waking.
 */
namespace Saltwing.Game;

/// <summary>Shakes its node of the camera's hierarchy for one kind of cause: a missile hit, a cannon hit, or a boost.</summary>
public sealed class CamShakeCtrl : Component
{
    readonly record struct Shake(float Seconds, float Amount, bool Loops);

    Vector3 restLocalPosition;
    bool isShaking;

    public CamShakeEffect type { get; init; }

    protected override void OnAwake()
    {
        restLocalPosition = Object.LocalPosition;
        this.Listen(FightConst.CAM_SHAKE, OnCamShake);
        this.Listen(FightConst.CAM_SHAKE_END, OnCamShakeEnd);
    }

    static Shake Of(CamShakeEffect kind) => kind switch
    {
        CamShakeEffect.MisDmg => new Shake(0.5f, 2f, false),
        CamShakeEffect.CanDmg => new Shake(0.2f, 0.5f, false),
        _ => new Shake(0.1f, 0.06f, true),
    };

    void OnCamShake(CamShakeEffect kind)
    {
        // A further event of the same kind during a shake is dropped; it neither adds to the shake
        // nor prolongs it.
        if (isShaking || kind != type)
            return;
        isShaking = true;
        Shake shake = Of(kind);
        Tween running = World.Tweens.Shake(Object, new Vector3(shake.Amount), shake.Seconds);
        // A looping shake runs until the end event arrives; the others finish through Done.
        running.Endless = shake.Loops;
        running.Done = End;
    }

    void OnCamShakeEnd(CamShakeEffect kind)
    {
        if (kind == type)
            End();
    }

    void End()
    {
        // The end event may come while nothing shakes; the node's tweens then stay untouched.
        if (!isShaking)
            return;
        World.Tweens.Stop(Object);
        Object.LocalPosition = restLocalPosition;
        isShaking = false;
    }
}
