using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers the player a newer version of the game, once the makers say that the store has one.</summary>
internal static class GameUpdateOffer
{
    /// <summary>Settings key: the version that was offered last, and the day, such as "1.9.0 2027-01-02".</summary>
    internal const string OfferedKey = "OfferedGameUpdate";

    /// <summary>The newer version of the game that its store has; empty if there is none.</summary>
    private static string newVersion = "";

    /// <summary>What <see cref="OfferedKey"/> says once the new version has been offered today.</summary>
    private static string OfferOfToday => $"{newVersion} {CloudRow.Today}";

    /// <summary>
    /// Has the map offer a version if it is newer than this one. That happens once a day, however often the makers'
    /// values are read.
    /// </summary>
    internal static void OfferIfNewer(string versionInStore)
    {
        if (UserProfile.Instance == null || !GameVersion.IsOlder(BuildInfo.Version, versionInStore))
            return;
        newVersion = versionInStore;
        if (Settings.GetText(OfferedKey) != OfferOfToday)
            GameUpdateScreen.Request();
    }

    /// <summary>The player has seen the offer. Whoever leaves before that sees it at the next start.</summary>
    internal static void MarkSeen() => Settings.SetText(OfferedKey, OfferOfToday);

    /// <summary>Has the map offer the newest version in one store, if this game is from there.</summary>
    internal static void OfferIfFromStore(string platform, string version)
    {
        if (BuildInfo.Platform == platform)
            OfferIfNewer(version);
    }
}
