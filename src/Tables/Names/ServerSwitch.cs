namespace Saltwing.Tables;

/// <summary>Options that a server sets in the games of its players, by their numbers in its message. Options that are not in the message keep their
/// value.</summary>
public static class ServerSwitch
{
    /// <summary>Buttons that are visible when the value is 1.</summary>
    public const int SixAgainstSix = 1, TenAgainstTen = 2, Agreement = 4, PrivacyAgreement = 5;

    /// <summary>Buttons that are hidden when the value is 1.</summary>
    public const int NoWebPage = 3, NoVideo = 6;

    /// <summary>Number of the video for the video button.</summary>
    public const int Video = 7;

    /// <summary>Time at which ranked battles open again, in seconds since 1970.</summary>
    public const int RankedClosedUntil = 8;
}
