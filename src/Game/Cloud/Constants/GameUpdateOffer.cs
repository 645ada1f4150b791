using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers the player a newer version of the game, once the makers say that the store has one.</summary>
internal static class GameUpdateOffer
{
    /// <summary>Settings key: the newer version that was offered last, and the day.</summary>
    internal const string OfferedKey = "OfferedGameUpdate";

    /// <summary>The newer version of the game that its store has; empty if there is none.</summary>
    private static string newVersion = "";

    /// <summary>
    /// What <see cref="OfferedKey"/> says once this update has been offered today, such as "1.9.0 2027-01-02".
    /// </summary>
    private static string OfferOfToday => $"{newVersion} {CloudRow.Today}";

    /// <summary>
    /// Has the map offer a version that is newer than this one: each once a day, as the makers' values are read several
    /// times.
    /// </summary>
    internal static void Check(string retrievedVersion)
    {
        var profile = UserProfile.Instance;
        if (profile == null || !GameVersion.IsOlder(BuildInfo.Version, retrievedVersion))
            return;
        newVersion = retrievedVersion;
        if (Settings.GetText(OfferedKey) != OfferOfToday)
            GameUpdateScreen.AskFor();
    }

    /// <summary>The player has seen the offer. Whoever leaves before that sees it at the next start.</summary>
    internal static void NoteSeen() => Settings.SetText(OfferedKey, OfferOfToday);

    /// <summary>Checks the newest version in the store of one platform, if the game runs on that one.</summary>
    internal static void CheckFor(string platform, string version)
    {
        if (UserProfile.Instance != null && BuildInfo.Platform == platform)
            Check(version);
    }
}
