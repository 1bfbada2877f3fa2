namespace Saltwing.Game;

/// <summary>Filters repeated rewards. A reward comes before the answer of its request; if the connection breaks between the two, the server sends both
/// again, although the player has already seen the reward.</summary>
sealed class ToldRewards
{
    readonly List<byte[]> told = [], before = [];

    /// <returns>whether the message is new and the screens should get it</returns>
    public bool IsNews(ReadOnlySpan<byte> frame)
    {
        if (FrameReader.IdOf(frame) != MSG_QX_GAME_REWARD_LIST_R._MSG_QX_GAME_REWARD_LIST_R)
            return true;
        byte[] reward = frame.ToArray();
        int again = before.FindIndex(known => known.AsSpan().SequenceEqual(reward));
        told.Add(reward);
        if (again >= 0)
            before.RemoveAt(again);
        return again < 0;
    }

    /// <param name="repeats">a request is open, so the server may send its reward again</param>
    public void LoseLink(bool repeats)
    {
        if (repeats)
            before.AddRange(told);
        told.Clear();
    }

    /// <param name="last">no open request is left, so the server cannot repeat any reward</param>
    public void Settle(bool last)
    {
        told.Clear();
        if (last)
            before.Clear();
    }
}
