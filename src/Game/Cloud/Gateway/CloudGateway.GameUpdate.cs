using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers the player a newer version of the game, once the makers say that the store has one.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the newer version that was offered last, and the day.</summary>
    internal const string OfferedUpdate = "OfferedGameUpdate";

    /// <summary>The newer version of the game that its store has; empty if there is none.</summary>
    private string updateToOffer = "";

    /// <summary>
    /// What <see cref="OfferedUpdate"/> says once this update has been offered today, such as "1.9.0 2027-01-02".
    /// </summary>
    private string OfferOfToday => $"{updateToOffer} {Today}";

    /// <summary>
    /// Has the map offer a version that is newer than this one: each once a day, as the makers' values are read several
    /// times.
    /// </summary>
    public void CheckForGameUpdate(string retrievedVersion)
    {
        if (UserProfile.Instance == null || !GameVersion.IsOlder(BuildInfo.Version, retrievedVersion))
            return;
        updateToOffer = retrievedVersion;
        if (Settings.GetText(OfferedUpdate) != OfferOfToday)
            GameUpdateScreen.AskFor();
    }

    /// <summary>The player has seen the offer. Whoever leaves before that sees it at the next start.</summary>
    internal void NoteOfferedUpdate() => Settings.SetText(OfferedUpdate, OfferOfToday);

    /// <summary>Checks the newest version in the store of one platform, if the game runs on that one.</summary>
    private void CheckForGameUpdate(string platform, string version)
    {
        if (UserProfile.Instance != null && BuildInfo.Platform == platform)
            CheckForGameUpdate(version);
    }
}
