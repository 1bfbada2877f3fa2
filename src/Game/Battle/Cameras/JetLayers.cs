/*
 * Plays three looping layers beside the engine's source and sets their volume and pitch in each
 * update from that source's pitch and the plane's speed. Mute and volume follow the engine's, so a
 * change there reaches the layers too.
 */
namespace Saltwing.Game;

/// <summary>Sounds of the player's jet besides the engine's own source: fans, afterburner and wind. The pitch of that source tells how hard
/// the engine works.</summary>
public sealed class JetLayers : Component
{
    const float Cruise = 1f, Boost = 2.5f;
    const float SlowWind = 0.8f, FastWind = 1.2f;

    PlayerPlaneCompentMgr rig = null!;
    SoundSource engine = null!, whine = null!, burner = null!, wind = null!;

    protected override void OnStarted()
    {
        rig = Get<PlayerPlaneCompentMgr>()!;
        engine = rig.planeAudioSource;
        whine = Layer(SoundKey.EnginePlayerWhine);
        burner = Layer(SoundKey.EnginePlayerBurner);
        wind = Layer(SoundKey.EnginePlayerWind);
    }

    protected override void OnUpdate()
    {
        float power = engine.Pitch;
        // Pitch 1 or less gives 0, 1.75 gives 0.5 and 2.5 gives 1; the sine below turns 0.5 into
        // about 0.71, so the burner swells early.
        float burning = Smooth.Clamp01((power - Cruise) / (Boost - Cruise));
        float speed = Smooth.Clamp01(rig.speedCtrl.playerSpeed / MathF.Max(1f, rig.speedCtrl.maxSpeed));
        Set(whine, 1f, power);
        Set(burner, MathF.Sin(burning * MathF.PI / 2f), power);
        // At half speed the wind has a quarter of the engine's volume and pitch 1.
        Set(wind, speed * speed, Smooth.LerpUnclamped(SlowWind, FastWind, speed));
    }

    void Set(SoundSource layer, float gain, float pitch)
    {
        layer.Mute = engine.Mute;
        layer.Volume = engine.Volume * gain;
        layer.Pitch = pitch;
    }

    SoundSource Layer(string key)
    {
        // Starts silent; the first update sets the real volume.
        SoundSource source = new SceneObject(key, Object).Add(new SoundSource { Clip = ASHelper.LoadClip(key), Loop = true, Volume = 0f });
        source.Play();
        return source;
    }
}
