using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the player's files as the game starts, and reads over some frames what is in them. When somebody else begins
/// to play on this device, the same is read for them.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>Coins and powers have been read. Until then others see none.</summary>
    internal bool IsLoaded { get; private set; }

    /// <summary>Events that were stored run again. Until then nobody can tell which of them are over.</summary>
    public bool HaveEventsResumed { get; private set; }

    protected override void OnCreate()
    {
        ResetUnreadSettings();
        if (Instance != null)
        {
            Destroy(Object);
            return;
        }

        Instance = this;
        Episodes.ReadBuiltIn();
        PlayerAvatar.LoadChoices();
        PlayerId = Settings.GetText(IdKey, PlayerId);

        Files.Open();
        StartRoutine(nameof(LoadInSteps));
        PlayerAvatar.ChooseIfNone();
        // The settings were lost, but the player's file may still say whose it is.
        if (PlayerId.Length == 0)
            CoinLedger.Current.RestoreOwner();

        BuildInfo.Read();
        NoteVersion();
    }

    /// <summary>Nothing in this edition reads these.</summary>
    private static void ResetUnreadSettings()
    {
        Settings.SetInt("FBLoginScreenValue", 0);
        Settings.SetInt("ClickedWistarelLifeController", 0);
        Settings.SetInt("ClickedSornvaleLifeController", 0);
        Settings.SetInt("ShopScreenType", 0);
    }

    private static void NoteVersion()
    {
        const string versionKey = "CurrentAppVersion";
        var lastVersion = Settings.GetText(versionKey);
        PublishedLevels.KeepCountOf(lastVersion);
        Settings.SetText(versionKey, BuildInfo.Version);
    }

    /// <summary>Spreads the work over some frames, so that the first screen moves meanwhile.</summary>
    private IEnumerator<Wait> LoadInSteps()
    {
        yield return Wait.Frame;

        LevelRecords.Load();
        LaterAdditions.UnlockFirstNewLevel();
        FillLevelGaps();
        Purchases.UpdateBuyerType(tellsCloud: false);
        OtherGameList.Load();
        // Before the powers are read below.
        yield return StartRoutine(nameof(AddLaterFeatures));

        LoadPowersAndCoins();
        LevelRecordIds.Update();
        PlayingDays.Load();
        DeviceKind = ScreenShape.Instance.IsPhone ? "Phone" : "Tablet";
        yield return Wait.Seconds(0.5f);

        InstalledGames.LookForPartnerGames(reportsInstalls: false);
        StoredEvents.Resume();
        StoredEvents.ResetOldTournaments();
        HaveEventsResumed = true;
    }

    private void FillLevelGaps()
    {
        LevelGaps.Fill(LevelRecords.Road, TotalLevels, Files.RoadLevels);
        if (!GameEditor.IsMakingLevels)
            LevelGaps.Fill(EventLevels.Records, EventLevels.Count, Files.EventLevels);
    }

    private IEnumerator<Wait> AddLaterFeatures()
    {
        LaterAdditions.AddPowers(Files.User);
        LaterAdditions.SkipTreasuresOfLeftEpisodes();
        yield return Wait.Frame;
    }

    /// <summary>Takes powers and coins from the file into the game.</summary>
    public void LoadPowersAndCoins()
    {
        if (Files.User.Root is not { } root)
            return;
        OwnedPowers.Load(root);
        Wallet.Load(root);
        CoinLedger.Current.Open();
        IsLoaded = true;
    }

    // ---- Another player on this device ----

    /// <summary>
    /// Another account takes over this device: what is owned and was bought starts anew, with the balance that the game
    /// holds.
    /// </summary>
    public void DeleteUserData()
    {
        Files.Purchases.StartAnew();
        Files.User.StartAnew();
        Wallet.Write(savesNow: true);
        LaterAdditions.AddPowers(Files.User);
        LoadPowersAndCoins();
    }

    /// <summary>An account that was here before returns, with the files it had.</summary>
    internal void RestoreFiles(IReadOnlyDictionary<string, XDocument> files)
    {
        Files.Replace(files);
        LaterAdditions.AddPowers(Files.User);
        LoadPowersAndCoins();
        LevelRecords.Load();
        Files.Save();
    }

    /// <summary>
    /// Somebody else plays on this device from now on: reads for them all that is read only once at the start.
    /// </summary>
    internal void ReloadForPlayer()
    {
        PlayerAvatar.ChooseIfNone();
        PlayingDays.Load();
        Purchases.UpdateBuyerType(tellsCloud: false);
        if (LifeController.Instance != null)
            LifeController.Instance.ReadStored();
        RewardGiver.RestartInfiniteLifeTimer();
        LeagueManager.Instance.ReadStored();
        SessionManager.Instance.CountSession();
        MegaBonusManager.Instance.AnnounceDueCard();
        OneTimeOfferManager.Instance.ReadStored();
        GhostTournamentController.Instance.ShowResultAgain();
        StoredEvents.Resume();
        ErasureWatch.Instance.Begin();
        StoreConnection.Instance.AskForNewPlayer();
    }
}
