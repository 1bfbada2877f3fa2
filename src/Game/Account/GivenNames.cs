namespace Saltwing.Game;

/// <summary>Checks names for loadouts and chip pages. The input field already limits their length.</summary>
static class GivenNames
{
    /// <summary>Passes a valid name on. For any other, a message tells the player what is wrong.</summary>
    public static void Check(string name, Action<string> give)
    {
        string bare = name.Trim();
        if (bare.Length == 0)
            NoticeMgr.Instance.ShowTip(I18n.Translate("answer/NICK_LEN_ERR"));
        else if (DirtyConfigMgr.HasBannedWords(name))
            NoticeMgr.Instance.ShowTip(I18n.Translate("answer/ERR_NICK"));
        else
            give(bare);
    }
}
