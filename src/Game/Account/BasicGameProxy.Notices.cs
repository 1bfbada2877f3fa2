namespace Saltwing.Game;

public enum NoticType { Item = 1, Tip = 2 }

/// <summary>A line for the running text at the foot of the lobby.</summary>
public readonly record struct NoticData(MSG_QX_GAME_DB_NOTICE_R._NOTICE data, NoticType type);

/// <summary>The running text: the server's notices first, then players who have won something rare.</summary>
public sealed partial class BasicGameProxy
{
    const int Fine = 3, Epic = 4;

    /// <summary>The first entry is shown next. The running text removes it.</summary>
    public List<NoticData> noticDatas = [];

    public void ReceiveGameNotice(MSG_QX_GAME_NOTICE_R answer)
    {
        if (ItemMgr.Instance.GetById(answer.nItemId) is not { } item)
            return;
        string quality = I18n.Translate($"notice/quality{(item.quality == Fine ? Fine : Epic)}");
        AddNotice(new() { strNick = I18n.Translate("notice/won", answer.strNick, item.name, quality), nNum = 1 }, NoticType.Item);
    }

    public void ReceiveGameDbNotice(MSG_QX_GAME_DB_NOTICE_R answer)
    {
        if (answer.ltData.Count > 0)
            TimeUtil.SetServerTime(answer.nSvrTimer);
        foreach (MSG_QX_GAME_DB_NOTICE_R._NOTICE notice in answer.ltData)
        {
            // a new notice with the same text ends the old one, such as a call for players that is over
            foreach (NoticData said in noticDatas.Where(said => said.data.strNick == notice.strNick))
                said.data.nETimer = notice.nETimer;
            AddNotice(notice, NoticType.Tip);
        }
    }

    /// <summary>Announces goods that a new level has unlocked in the shop. The level-up window names functions only.</summary>
    void AnnounceGoods(int before, int now)
    {
        const int Named = 3;
        string[] goods =
        [
            .. ShopGoodsMgr.Instance.tableData.mDataMap.Values.Where(row => row.level > before && row.level <= now && !IsOwned(row.itemId))
                .Select(row => ItemMgr.Instance.GetById(row.itemId)?.name).OfType<string>(),
        ];
        if (goods.Length == 0)
            return;
        string text = goods.Length > Named ? "notice/manyGoods" : "notice/goods", names = string.Join(I18n.Translate("common/and"), goods.Take(Named));
        AddNotice(new() { strNick = I18n.Translate(text, names, goods.Length - Named), nNum = 1 }, NoticType.Item);
    }

    static bool IsOwned(int item) => GameDataManager.itemInfoDic.ContainsKey(item) || GameDataManager.planeInfoDic.ContainsKey(item);

    public void AddNotice(MSG_QX_GAME_DB_NOTICE_R._NOTICE notice, NoticType type)
    {
        noticDatas.Add(new(notice, type));
        noticDatas = [.. noticDatas.OrderByDescending(n => n.type).ThenBy(n => n.data.nBTimer)];
    }
}
