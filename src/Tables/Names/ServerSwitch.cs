namespace Saltwing.Tables;

/// <summary>What a server switches on and off in the games of its players, by the numbers of its message. What it does not name stays as it is.</summary>
public static class ServerSwitch
{
    /// <summary>1 shows the button.</summary>
    public const int SixAgainstSix = 1, TenAgainstTen = 2, Agreement = 4, PrivacyAgreement = 5;

    /// <summary>1 hides the button.</summary>
    public const int NoWebPage = 3, NoVideo = 6;

    /// <summary>The number of the video that the button shows.</summary>
    public const int Video = 7;

    /// <summary>The second since 1970 at which ranked battles open again.</summary>
    public const int RankedClosedUntil = 8;
}
