using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game;

/// <summary>Plays a sound from different places: L, R and O move it to the left, to the right and back to the listener.</summary>
public sealed class TestAudio(SoundSource source) : Component
{
    const float Seconds = 2f;

    static readonly (Key Key, Vector3 Place)[] places = [(Key.L, new(-30f, 0f, 30f)), (Key.R, new(30f, 0f, 30f)), (Key.O, Vector3.Zero)];

    protected override void OnUpdate()
    {
        foreach (var (key, place) in places)
        {
            if (!World.Input.Pressed(key))
                continue;
            World.Tweens.Stop(Object);
            World.Tweens.Move(Object, place, Seconds);
            source.Play();
        }
    }
}
