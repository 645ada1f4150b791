using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Another player takes over this device: gives them files, and reads for them what is otherwise read at the start.
/// </summary>
internal static class ProfileSwitch
{
    private static ProfileFiles Files => UserProfile.Instance.Files;

    /// <summary>
    /// Another account takes over this device: what is owned and was bought starts anew, with the balance that the game
    /// holds.
    /// </summary>
    internal static void BeginAnew()
    {
        Files.Purchases.StartAnew();
        Files.User.StartAnew();
        Wallet.Write(savesNow: true);
        LaterAdditions.AddPowers(Files.User);
        ProfileLoading.LoadPowersAndCoins();
    }

    /// <summary>An account that was here before returns, with the files it had.</summary>
    internal static void Restore(IReadOnlyDictionary<string, XDocument> files)
    {
        Files.Replace(files);
        LaterAdditions.AddPowers(Files.User);
        ProfileLoading.LoadPowersAndCoins();
        LevelRecords.Load();
        Files.Save();
    }

    /// <summary>
    /// Somebody else plays on this device from now on: reads for them all that is read only once at the start.
    /// </summary>
    internal static void Reload()
    {
        PlayerAvatar.ChooseIfNone();
        PlayingDays.Load();
        UserProfile.Instance.Purchases.UpdateBuyerType(tellsCloud: false);
        if (LifeController.Instance != null)
            LifeController.Instance.ReadStored();
        RewardGiver.RestartInfiniteLifeTimer();
        LeagueManager.Instance.ReadStored();
        SessionManager.Instance.CountSession();
        DailyCard.Instance.AnnounceIfDue();
        OneTimeOfferManager.Instance.ReadStored();
        GhostTournamentController.Instance.ShowResultAgain();
        StoredEvents.Resume();
        ErasureWatch.Instance.Begin();
        StoreConnection.Instance.AskForNewPlayer();
    }
}
