namespace Pelloria.Game;

/// <summary>Knows which windows have room for the advertising banner at their lower edge.</summary>
public static class BannerRoom
{
    /// <summary>Windows that are never shown together with the banner.</summary>
    private static readonly HashSet<string> WithoutRoom =
    [
        // The shop with a personal offer, while it opens.
        "ShopScreen_4",
        "League_Upgrade",
        "TournamentStartScreen",
        "StarTournamentStartScreen",
    ];

    /// <summary>Windows that only have room for it if the game began in a very tall window.</summary>
    private static readonly HashSet<string> WithRoomIfTall =
    [
        // What sells something. The shop has the second name while it opens, and the first one from then on.
        "ShopScreen",
        "ShopScreen_0",
        "StartupScreen",
        "PowerPurchase_Gameplay",
        // Questions about the player's data.
        "GDPR_Personalized",
        "GDPR_TermsPrivacy",
        "GDPR_TermsPrivacyConformation",
        "ErasureDataRequest",
        // Others.
        "MoreGamesMainMenu",
        "DailyRewards",
    ];

    public static bool HasRoomIn(string window)
    {
        if (WithoutRoom.Contains(window))
            return false;
        if (WithRoomIfTall.Contains(window))
            return ScreenShape.Instance.IsExtraTall;
        // The map has room, unless it is the map of an event.
        return window != ScreenNames.Map || UserProfile.PlayedEventName.Length == 0;
    }
}
