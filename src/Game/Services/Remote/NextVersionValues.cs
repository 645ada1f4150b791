namespace Pelloria.Game;

/// <summary>
/// Keeps tuned values for the next version of the game, which will go by them. So it knows them even if it first starts
/// without a network.
/// </summary>
internal static class NextVersionValues
{
    private static readonly string[] Names =
    [
        // Clips that pay a reward.
        "life_ads_per_session", "boost_ads_per_session", "rescue_ads_per_session", "video_ads_cap_level",
        "gameplay_watchvideo_moves",
        // Other advertisements.
        "inter_ads_paying_days_interval", "inter_ads_level_retry_count", "bannerads_enable",
        // How often players are asked to log in, to rate the game, and to update it.
        "fb_popup_freq_launch", "rate_popup_freq_lc", "rateus_disable_forever_after_asklater",
        "eap_inappudpate_sessioncount",
        // Levels.
        "MovesToChange", "leaderboard_lc_enabled",
    ];

    /// <param name="values">What the makers have sent.</param>
    /// <param name="kept">What is kept of it for the next start.</param>
    internal static void Add(IReadOnlyDictionary<string, string> values, Dictionary<string, string> kept)
    {
        foreach (var name in Names)
            if (values.TryGetValue(name, out var value))
                kept[name] = value;
    }
}
