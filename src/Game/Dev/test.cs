using Saltwing.Engine;

namespace Saltwing.Game;

/// <summary>Shows the reflection of the sea on a material.</summary>
public sealed class @test(Material mat) : Component
{
    protected override void OnLateUpdate()
    {
        if (World.View.SharedPictures.TryGetValue(WScreenReflection._ReflectionTex, out RenderTarget? picture))
            mat.Mirrored = picture;
        else
            Log.Error("no sea mirrors anything here");
    }
}
