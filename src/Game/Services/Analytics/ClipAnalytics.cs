namespace Pelloria.Game;

/// <summary>Reports clips that help players in a level, and advertising that could not be loaded.</summary>
public static class ClipAnalytics
{
    /// <param name="place">Where in the game a clip was watched.</param>
    public static void LogClipPlace(this Analytics analytics, string place) =>
        analytics.Send("a0_watch_video_location", ("Location", place));

    public static void LogClipHelpShown(this Analytics analytics, string level) =>
        analytics.Send("a0_watchvideo_gameplay_popup", ("level_name", $"Level_{level}"));

    /// <param name="power">What the clip has brought.</param>
    public static void LogClipClaimed(this Analytics analytics, string level, string power) =>
        analytics.Send("a0_watchvideo_gameplay_claim", ("level_name", $"Level_{level}"), ("item_name", power));

    // ---- Failures: the network for advertising names its domain, a code and a text ----

    public static void LogClipFailure(this Analytics analytics, string domain, int code, string text) =>
        analytics.SendFailure("video", domain, code, text);

    public static void LogBannerFailure(this Analytics analytics, string domain, int code, string text) =>
        analytics.SendFailure("banner", domain, code, text);

    public static void LogInterstitialFailure(this Analytics analytics, string domain, int code, string text) =>
        analytics.SendFailure("interstitial", domain, code, text);

    private static void SendFailure(this Analytics analytics, string kind, string domain, int code, string text)
    {
        if (domain.Length > 0 && text.Length > 0)
            analytics.Send($"adfailinfo_{kind}", ("domain", domain), ("code", code), ("message", text));
    }
}
