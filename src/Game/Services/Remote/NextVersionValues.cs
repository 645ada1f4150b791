namespace Pelloria.Game;

/// <summary>
/// Some values that the makers send are not for this version of the game, but for the next one. This one only keeps
/// them, so that the next one has them even if it first starts without a network.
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
        "fb_popup_freq_launch", "rateus_disable_forever_after_asklater", "eap_inappudpate_sessioncount",
        // Levels.
        "MovesToChange", "leaderboard_lc_enabled",
    ];

    /// <param name="kept">What is kept for the next start: gets these values, too.</param>
    /// <param name="values">What the makers have sent.</param>
    internal static void AddTo(Dictionary<string, string> kept, IReadOnlyDictionary<string, string> values)
    {
        foreach (var name in Names)
            if (values.TryGetValue(name, out var value))
                kept[name] = value;
    }
}
