using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens the player's files as the game starts, and finds out who plays. <c>UserProfile.Loading</c> then reads what is
/// in the files.
/// </summary>
public sealed partial class UserProfile
{
    protected override void OnCreate()
    {
        ResetUnreadSettings();
        if (Instance != null)
        {
            Destroy(Object);
            return;
        }

        Instance = this;
        ReadEpisodeTable();
        Avatars = GameData.Load<AvatarSet>("UserAvatar") ?? Avatars;
        PlayerId = Settings.GetText(IdKey, PlayerId);

        OpenDocuments();
        StartRoutine(nameof(LoadInSteps));
        TakeIdentity();
        // The settings were lost, but the player's file may still say whose it is.
        if (PlayerId.Length == 0)
            CoinLedger.Current.RestoreOwner();

        ReadBuildValues();
        NoteVersion();
        // Nothing in this edition reads it.
        Settings.SetInt("ShopScreenType", 0);
    }

    /// <summary>Nothing in this edition reads these.</summary>
    private static void ResetUnreadSettings()
    {
        Settings.SetInt("FBLoginScreenValue", 0);
        Settings.SetInt("ClickedWistarelLifeController", 0);
        Settings.SetInt("ClickedSornvaleLifeController", 0);
    }

    private void NoteVersion()
    {
        const string versionKey = "CurrentAppVersion";
        var lastVersion = Settings.GetText(versionKey);
        PublishedLevels.KeepCountOf(lastVersion);
        Settings.SetText(versionKey, AppVersion);
    }

    private void ReadBuildValues()
    {
        var build = KeyManager.Instance;
        AppVersion = build.GetText("Version", "1.8.8");
        Platform = build.GetText("PlatForm", "Google");
        var storeHost = build.GetText("StoreHost", "");
        RateUsUrl =
            storeHost.Length == 0 ? "" : $"https://{storeHost}/store/apps/details?id={build.GetText("AppId", "")}";
    }

    private void OpenDocuments()
    {
        LevelDocument = OpenDocument(LevelFileName, "DataFiles/LevelData");
        EventLevelDocument = OpenDocument(EventLevelFileName, "DataFiles/Theme_LevelData");
        UserDocument = OpenDocument(UserFileName, UserDataDefault);
        PurchaseDocument = OpenDocument(PurchaseFileName, PurchasesDefault);
        new DataPatches(LevelDocument, EventLevelDocument, UserDocument).Apply();
        OtherGamesDocument = OpenDocument(OtherGamesFileName, SpotAdDefault);
        // Players from before there were other games have an empty list.
        if (!OtherGamesDocument.Descendants(GameElement).Any())
            OtherGamesDocument = CreateDocument(OtherGamesFileName, SpotAdDefault);
    }

    /// <summary>Gives a face, by chance, to a player who has none yet.</summary>
    internal void TakeIdentity()
    {
        if (AvatarId != 0 || Avatars.Images.Count == 0)
            return;
        KeepAvatar(Chance.Pick(Avatars.Images).Id);
    }

    // ---- Loading ----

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
