namespace Saltwing.Game;

/// <summary>Names that players give to their loadouts and chip pages. The field where they are typed takes no longer ones.</summary>
static class GivenNames
{
    /// <summary>Gives only a good name; of any other it says what is wrong.</summary>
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
