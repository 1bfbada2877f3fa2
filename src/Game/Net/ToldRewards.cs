namespace Saltwing.Game;

/// <summary>A reward comes before the answer of its request. When the link breaks between the two, the server says both again, and the
/// player has read of the reward already.</summary>
sealed class ToldRewards
{
    readonly List<byte[]> told = [], before = [];

    /// <returns>whether the screens should hear of this message</returns>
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

    public void LoseLink()
    {
        before.AddRange(told);
        told.Clear();
    }

    /// <param name="last">nothing is asked any more that the server could answer again</param>
    public void Settle(bool last)
    {
        told.Clear();
        if (last)
            before.Clear();
    }
}
