using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads levels, powers, coins and running events from the player's files, over some frames after the start. When
/// somebody else begins to play on this device, the same is read for them.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>Events that were stored run again. Until then nobody can tell which of them are over.</summary>
    public bool HaveEventsResumed { get; private set; }

    /// <summary>Spreads the work over some frames, so that the first screen moves meanwhile.</summary>
    private IEnumerator<Wait> LoadInSteps()
    {
        UnlockTemporaryLevels();
        yield return Wait.Frame;

        LoadLevelRecords();
        UnlockFirstNewLevel();
        FillLevelGaps(savesNow: true);
        FillEventLevelGaps(savesNow: true, eventName: "");
        UpdatePayingUserType(shouldUpdateData: false);
        ReadLocalGames();
        // Adds powers to the file, which are read next.
        yield return StartRoutine(nameof(AddLaterFeatures));

        LoadPowersAndCoins();
        CloudGateway.Instance.PrepareLocalLevels();
        LoadPlayingDay();
        DeviceKind = ScreenShape.Instance.IsPhone ? "Phone" : "Tablet";
        yield return Wait.Seconds(0.5f);

        NoteInstalledGames(reportsInstalls: false);
        ResumeEvents();
        ResetOldTournaments();
        HaveEventsResumed = true;
    }

    /// <summary>Once on each device: forgets tournaments of the leagues that an older version may have left.</summary>
    private static void ResetOldTournaments()
    {
        const string resetKey = "ResetAllTournamentData";
        if (Settings.GetInt(resetKey) != 0)
            return;
        Settings.SetInt(resetKey, 1);
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
    }

    private static void ResumeEvents()
    {
        LevelTournamentManager.Instance.ResumeTournament();
        LevelGiftEventController.Instance.ResumeEvent();
        TrophyTournamentManager.OpenWindowAgain();
        TrophyTournamentManager.Instance.ResumeTournament();
    }

    /// <summary>
    /// Somebody else plays on this device from now on: reads for them all that is read only once at the start.
    /// </summary>
    internal void ReloadForPlayer()
    {
        TakeIdentity();
        LoadPlayingDay();
        UpdatePayingUserType(shouldUpdateData: false);
        if (LifeController.Instance != null)
            LifeController.Instance.ReadStored();
        RestartInfiniteLifeTimer();
        LeagueManager.Instance.ReadStored();
        SessionManager.Instance.CountSession();
        MegaBonusManager.Instance.AnnounceDueCard();
        OneTimeOfferManager.Instance.ReadStored();
        GhostTournamentController.Instance.ShowResultAgain();
        ResumeEvents();
        ErasureWatch.Instance.Begin();
        StoreConnection.Instance.AskForNewPlayer();
    }

    /// <summary>Coins and powers have been read. Until then others see none.</summary>
    internal bool IsLoaded { get; private set; }

    /// <summary>Takes powers and coins from the file into the game.</summary>
    public void LoadPowersAndCoins()
    {
        if (UserDocument?.Root is not { } root)
            return;
        Powers.Clear();
        foreach (var power in root.Descendants(PowerElement))
            Powers.Add(
                new PowerStock(Number(power, "id"), Number(power, "value"), power.Attribute("Desc")?.Value ?? "")
            );
        if (root.Element(CoinsElement) is { } gold)
            CoinBalance = Number(gold, "value");
        ShowCoinBalance();
        CoinLedger.Current.Open();
        IsLoaded = true;
    }
}
