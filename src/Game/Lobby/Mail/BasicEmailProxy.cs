namespace Saltwing.Game;

/// <summary>The mailbox, and the state of the monthly cards.</summary>
public sealed class BasicEmailProxy : ServerState<BasicEmailProxy>
{
    // Events posted on BroadcastMsg.
    public const string MSG_QX_EMAIL_TKA_R_CALL = nameof(MSG_QX_EMAIL_TKA_R_CALL);

    Dictionary<int, MSG_QX_EMAIL_UPDATE_R> emailDic = [];

    public IReadOnlyDictionary<int, MSG_QX_EMAIL_UPDATE_R> Emails => emailDic;

    /// <summary>Null until the server has sent it.</summary>
    public MSG_QX_EMAIL_TKA_R? moonCardData;

    /// <summary>Takes the attachments of a mail and deletes it.</summary>
    public void SendEmailDel(int mail) => TcpManager.SendMsg(new MSG_QX_EMAIL_DEL { nId = mail });

    public void SendEmailRead(int mail) => TcpManager.SendMsg(new MSG_QX_EMAIL_READ { nId = mail });

    public void SendEmailDelAll() => TcpManager.SendMsg(new MSG_QX_EMAIL_DEL_ALL());

    /// <summary>Deletes all read mails without attachments. The server sends no answer to this, so the client deletes its copies itself.</summary>
    public void SendEmailDelReaded()
    {
        TcpManager.SendMsg(new MSG_QX_EMAIL_DEL_READED());
        PurgeReadMails();
    }

    void PurgeReadMails()
    {
        emailDic = emailDic.Where(m => m.Value.bReaded == 0 || m.Value.ltData.Count > 0).ToDictionary();
        Refresh();
    }

    public bool HasMail() => emailDic.Count > 0;

    public MSG_QX_EMAIL_TKA_R._TKA? GetMonthCard(int card) => moonCardData?.ltData.Find(c => c.nTKAId == card);

    public void ReceiveEmailUpdate(MSG_QX_EMAIL_UPDATE_R mail)
    {
        emailDic[mail.nId] = mail;
        Refresh();
    }

    public void ReceiveEmailDelete(MSG_QX_EMAIL_DELETE_R answer)
    {
        if (emailDic.Remove(answer.nId))
            Refresh();
    }

    public void ReceiveEmailDel(MSG_QX_EMAIL_DEL_R answer)
    {
        if (!Answering.Tell(answer))
            return;
        // the game has no listener for this event
        Answering.Post(ReceiveMsg.RECEIVE_ACCEPT_ADD_FRIEND, true);
        if (emailDic.Remove(answer.nId))
            Refresh();
    }

    public void ReceiveEmailRead(MSG_QX_EMAIL_READ_R answer)
    {
        if (answer.e != 0 || !emailDic.TryGetValue(answer.nId, out MSG_QX_EMAIL_UPDATE_R? mail))
            return;
        mail.bReaded = 1;
        Refresh();
    }

    public void ReceiveEmailTka(MSG_QX_EMAIL_TKA_R answer)
    {
        moonCardData = answer;
        Answering.Post(MSG_QX_EMAIL_TKA_R_CALL);
    }

    static void Refresh() => Answering.Post(ReceiveMsg.DATA_REFRESH_EMAIL_DATA);
}
