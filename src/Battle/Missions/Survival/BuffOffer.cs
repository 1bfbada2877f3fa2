namespace Saltwing.Battle;

/// <summary>Draws the buffs that are offered before a wave.</summary>
public static class BuffOffer
{
    const int Cards = 3, UsualQuality = 1;

    /// <param name="withFeatured">whether one of them is better than usual, if there is any; used when the player has paid for a new draw</param>
    public static List<Configs.BuffDataData> Draw(int[] ids, int[] weights, bool withFeatured)
    {
        List<(Configs.BuffDataData Card, int Weight)> pool = [.. ids.Select((id, i) => (BuffDataMgr.Instance.GetBuffData(id), weights[i]))];
        pool.RemoveAll(static entry => !BuffMgr.IsWorthTaking(entry.Card));
        Chance chance = World.Current.Chance;
        var drawn = new List<Configs.BuffDataData>();
        if (withFeatured)
            Take([.. pool.Where(static entry => entry.Card.quality > UsualQuality)]);
        while (drawn.Count < Cards && pool.Count > 0)
            Take(pool);
        return drawn;

        // Draws one card and removes it from the pool, together with the cards that it excludes.
        void Take(List<(Configs.BuffDataData Card, int Weight)> from)
        {
            if (from.Count == 0)
                return;
            int left = chance.Range(0, from.Sum(static entry => entry.Weight));
            Configs.BuffDataData card = from.Find(entry => (left -= entry.Weight) < 0).Card ?? from[^1].Card;
            drawn.Add(card);
            pool.RemoveAll(entry => entry.Card == card || (card.exclusive != 0 && entry.Card.exclusive == card.exclusive));
        }
    }
}
