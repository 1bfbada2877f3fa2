namespace Saltwing.Game;

/// <summary>The hangar stands still and is looked at closely: there even a slow machine can smooth its edges.</summary>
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

    /// <summary>What the player wants a picture to cost.</summary>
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
