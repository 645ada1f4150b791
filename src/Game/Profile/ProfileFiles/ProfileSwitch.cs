using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Puts another player's files in the place of the last one's, when they take over this device, and reads them as the
/// game does at its start. <see cref="PlayerLoading"/> calls the steps.
/// </summary>
internal static class ProfileSwitch
{
    private static ProfileFiles Files => UserProfile.Instance.Files;

    /// <summary>
    /// For a player who is new here: they begin like any new player, but with these coins. The records of the road are
    /// not changed: see <see cref="LevelRecords.DeleteRoad"/>.
    /// </summary>
    internal static void UseNewFiles(int coins)
    {
        Files.Purchases.Reset();
        Files.User.Reset();
        Files.EventLevels.File.Reset();
        Wallet.SetBalance(coins, savesNow: true);
        LaterAdditions.AddPowers(Files.User);
        ProfileLoading.LoadPowersAndCoins();
        EventLevels.Load(Seasons.Current);
    }

    /// <summary>For a player who was here before: they get the files that they had.</summary>
    internal static void UseArchivedFiles(IReadOnlyDictionary<string, XDocument> files)
    {
        Files.Replace(files);
        LaterAdditions.AddPowers(Files.User);
        ProfileLoading.LoadPowersAndCoins();
        LevelRecords.Load();
        Files.Save();
    }

    /// <summary>
    /// To be called when the new player has their files and settings. Reads all that the game otherwise reads only at
    /// its start: a class that does so and is missing here would go on with what the last player had.
    /// </summary>
    internal static void ReloadPlayerData()
    {
        PlayerAvatar.ChooseIfNone();
        PlayingDays.Load();
        InstalledGames.DetectPartnerGames(reportsInstalls: false);
        RestartLives();
        RestartSession();
        ErasureWatch.Instance.StartWatch();
        // If this player has paid for something and never got it, the store sends it now.
        if (StoreConnection.Instance.IsConnected)
            StoreConnection.Instance.RequestProducts(isRequestedByPlayer: false);
    }

    private static void RestartLives()
    {
        if (LifeController.Instance != null)
            LifeController.Instance.RefillLives();
        InfiniteLifeTimer.RestartOnMap();
    }

    /// <summary>With the events and offers that this player had.</summary>
    private static void RestartSession()
    {
        LeagueManager.Instance.ReadStored();
        SessionManager.Instance.CountSession();
        DailyCard.Instance.AnnounceIfDue();
        OneTimeOfferManager.Instance.OnPlayerChanged();
        StoredEvents.Resume();
    }
}
