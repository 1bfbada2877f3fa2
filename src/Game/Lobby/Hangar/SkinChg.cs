namespace Saltwing.Game;

/// <summary>Remembers which paint a plane wears, so that the same is never put on again.</summary>
public sealed class SkinChg(string worn) : Component
{
    public string curSkinName { get; private set; } = worn;

    public void ChgSkinId(string skinName)
    {
        if (skinName == curSkinName)
            return;
        curSkinName = skinName;
        PlanePaint.Wear(Object, skinName);
    }
}
