namespace Saltwing.Game;

/// <summary>Turns anti-aliasing on in the hangar. It is seen from near and hardly moves, so even a slow machine can afford it.</summary>
public sealed class QualitySettingMgr : MonoSingleton<QualitySettingMgr>
{
    Quality? usual;

    public void AntiAliasing(bool high)
    {
        View view = World.View;
        if (high)
        {
            usual ??= view.Quality;
            view.Quality = usual with { SmoothEdges = true };
        }
        else if (usual is not null)
        {
            view.Quality = usual;
            usual = null;
        }
    }

    /// <summary>Sets the player's choice of graphics quality.</summary>
    public void Choose(Quality quality)
    {
        bool high = usual is not null;
        AntiAliasing(false);
        World.View.Quality = quality;
        AntiAliasing(high);
    }

    public override void Release() => AntiAliasing(false);

    protected override void Created() => Object.Keep();
}
