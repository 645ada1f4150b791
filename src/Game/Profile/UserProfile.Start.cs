using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The first steps of a session: settings, data files, then the loading routine.</summary>
public sealed partial class UserProfile
{
    public const string LevelFileName = "LevelData.xml";
    public const string EventLevelFileName = "Theme_LevelData.xml";
    public const string UserFileName = "UserData.xml";
    public const string PurchaseFileName = "PurchaseDetails.xml";
    public const string OtherGamesFileName = "SpotAdData.xml";

    private const string UserDataDefault = "DataFiles/UserData", PurchasesDefault = "DataFiles/PurchaseDetails", SpotAdDefault = "DataFiles/SpotAdData";

    protected override void OnCreate()
    {
        Settings.SetInt("FBLoginScreenValue", 0);
        Settings.SetInt("ClickedWistarelLifeController", 0);
        Settings.SetInt("ClickedSornvaleLifeController", 0);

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
        if (PlayerId.Length == 0) CoinLedger.Current.RestoreOwner();

        var build = KeyManager.Instance;
        AppVersion = build.GetText("Version", "1.8.8");
        Platform = build.GetText("PlatForm", "Google");
        var storeHost = build.GetText("StoreHost", "");
        RateUsUrl = storeHost.Length == 0 ? "" : $"https://{storeHost}/store/apps/details?id={build.GetText("AppId", "")}";
        const string versionKey = "CurrentAppVersion";
        AddedEpisodes.GoOnFrom(Settings.GetText(versionKey));
        Settings.SetText(versionKey, AppVersion);
        Settings.SetInt("ShopScreenType", 0);
    }

    // ---- Episodes ----

    private readonly List<EpisodeLevels> episodes = [];

    /// <summary>The episodes of the road, in their order: those of this build, and those that were added later.</summary>
    public IReadOnlyList<EpisodeLevels> Episodes => episodes;

    public int EpisodeCount => episodes.Count == 0 ? 0 : episodes[^1]._episodeNumber;

    public int BuiltInEpisodeCount { get; internal set; }

    /// <summary>The level behind the last one of this build is the first that was added later.</summary>
    internal int BuiltInLevelCount { get; private set; }

    private void ReadEpisodeTable()
    {
        var table = GameData.Load<EpisodeLastLevels>("EpisodeLastLevels");
        if (table is null)
        {
            Log.Error("The episode table \"EpisodeLastLevels\" is missing");
            return;
        }

        foreach (var episode in table.EpisodeLevels) AddEpisode(episode);
        (BuiltInEpisodeCount, BuiltInLevelCount) = (EpisodeCount, totalLevels);
    }

    /// <summary>The road is that much longer now.</summary>
    internal void AddEpisode(EpisodeLevels episode)
    {
        episodes.Add(episode);
        SetTotalLevels(episode._lastLevelNumber);
    }

    // ---- Data files ----

    private void OpenDocuments()
    {
        LevelDocument = OpenDocument(LevelFileName, "DataFiles/LevelData");
        EventLevelDocument = OpenDocument(EventLevelFileName, "DataFiles/Theme_LevelData");
        UserDocument = OpenDocument(UserFileName, UserDataDefault);
        PurchaseDocument = OpenDocument(PurchaseFileName, PurchasesDefault);
        new DataPatches(LevelDocument, EventLevelDocument, UserDocument).Apply();
        OtherGamesDocument = OpenDocument(OtherGamesFileName, SpotAdDefault);
        // Players from before there were other games have an empty list.
        if (!OtherGamesDocument.Descendants(GameElement).Any()) OtherGamesDocument = CreateDocument(OtherGamesFileName, SpotAdDefault);
        StartRoutine(nameof(LoadInSteps));
        TakeIdentity();
    }

    /// <summary>Name and face as they are stored; who has no face yet gets one.</summary>
    internal void TakeIdentity()
    {
        ChooseAvatar();
    }

    /// <summary>
    /// Opens one of the player's files. A damaged one has been put aside by then; the game goes on from the version
    /// before it or, if there is none, from what a new player gets.
    /// </summary>
    private static XDocument OpenDocument(string fileName, string defaults)
    {
        var stored = DocumentStorage.Read(fileName, DocumentStorage.FileLocation.DataFolder, isEncrypted: true, fromEpisodes: false, "None");
        return stored ?? CreateDocument(fileName, defaults);
    }

    private static XDocument CreateDocument(string fileName, string defaults)
    {
        var fresh = DocumentStorage.Read(defaults, DocumentStorage.FileLocation.GameContent, isEncrypted: false, fromEpisodes: false, "None");
        if (fresh is null)
        {
            Log.Error($"\"{defaults}\" is missing; {fileName} starts empty");
            fresh = new XDocument(new XElement("Resources"));
        }

        DocumentStorage.Save(fresh, fileName, isEncrypted: true, notesTime: true);
        return fresh;
    }

    private void ChooseAvatar()
    {
        if (AvatarId != 0 || Avatars.lst_avatarImages.Count == 0) return;
        KeepAvatar(Chance.Pick(Avatars.lst_avatarImages).avatarId);
    }

    // ---- Loading ----

    /// <summary>Events that were stored run again; before that nobody can tell which ones are over.</summary>
    public bool HaveEventsResumed { get; private set; }

    private IEnumerator<Wait> LoadInSteps()
    {
        UnlockTemporaryLevels();
        yield return Wait.Frame;

        LoadLevelRecords();
        UnlockFirstNewLevel();
        FillLevelGaps(true);
        FillEventLevelGaps(true, "");
        UpdatePayingUserType(false);
        ReadLocalGames();
        yield return StartRoutine(nameof(AddLaterFeatures));

        LoadPowersAndCoins();
        CloudGateway.Instance.PrepareLocalLevels();
        LoadPlayingDay();
        DeviceKind = ScreenShape.Instance.IsPhone ? "Phone" : "Tablet";
        yield return Wait.Seconds(0.5f);

        NoteInstalledGames(false);
        ResumeEvents();
        const string resetKey = "ResetAllTournamentData";
        if (Settings.GetInt(resetKey) == 0)
        {
            Settings.SetInt(resetKey, 1);
            BlastTournamentController.Instance.ResetTournament();
            StarTournamentController.Instance.ResetTournament();
        }

        HaveEventsResumed = true;
    }

    private static void ResumeEvents()
    {
        LevelTournamentManager.Instance.ResumeTournament();
        LevelGiftEventController.Instance.ResumeEvent();
        if (Settings.Has(TrophyTournamentManager.ToldKey)) Settings.SetInt(TrophyTournamentManager.ToldKey, 0);
        TrophyTournamentManager.Instance.ResumeTournament();
    }

    /// <summary>Somebody else plays from now on: all that is read once at the start is read for them.</summary>
    internal void ReloadForPlayer()
    {
        TakeIdentity();
        LoadPlayingDay();
        UpdatePayingUserType(false);
        if (LifeController.Instance != null) LifeController.Instance.ReadStored();
        RestartInfiniteLifeTimer();
        LeagueManager.Instance.ReadStored();
        SessionManager.Instance.StartSession();
        MegaBonusManager.Instance.AnnounceDueCard();
        OneTimeOfferManager.Instance.ReadStored();
        GhostTournamentController.Instance.ShowResultAgain();
        ResumeEvents();
        ErasureRequest.Instance.Watch();
        StoreConnection.Instance.ReloadForPlayer();
    }

    /// <summary>Coins and powers have been read; before that others see none.</summary>
    internal bool IsLoaded { get; private set; }

    /// <summary>Takes powers and coins from the file into the game.</summary>
    public void LoadPowersAndCoins()
    {
        if (UserDocument?.Root is not { } root) return;
        Powers.Clear();
        foreach (var power in root.Descendants(PowerElement))
            Powers.Add(new PowerStock(Number(power, "id"), Number(power, "value"), power.Attribute("Desc")?.Value ?? ""));
        if (root.Element(CoinsElement) is { } gold) coinBalance = Number(gold, "value");
        ShowCoinBalance();
        CoinLedger.Current.Open();
        IsLoaded = true;
    }

    /// <summary>Another account takes over this device: what is owned and was bought starts anew, with the balance that the game holds.</summary>
    public void DeleteUserData()
    {
        PurchaseDocument = CreateDocument(PurchaseFileName, PurchasesDefault);
        UserDocument = CreateDocument(UserFileName, UserDataDefault);
        WriteBalance(true);
        AddLaterPowers();
        LoadPowersAndCoins();
    }

    /// <summary>An account that was here before returns, with the files it had.</summary>
    internal void RestoreFiles(IReadOnlyDictionary<string, XDocument> files)
    {
        (UserDocument, LevelDocument) = (files[UserFileName], files[LevelFileName]);
        EventLevelDocument = files.GetValueOrDefault(EventLevelFileName) ?? EventLevelDocument;
        PurchaseDocument = files.GetValueOrDefault(PurchaseFileName) ?? PurchaseDocument;
        new DataPatches(LevelDocument, EventLevelDocument!, UserDocument).ApplyAll();
        AddLaterPowers();
        LoadPowersAndCoins();
        LoadLevelRecords();
        SaveDocuments(DocumentsToSave.All);
        SavePurchaseFile();
    }

    private static int Number(XElement element, string attribute) => element.Attribute(attribute)?.Value.ToIntOrDefault(0) ?? 0;

    // ---- Saving ----

    public enum DocumentsToSave
    {
        User = 1,
        Levels = 2,
        UserAndLevels = 3,
        All = 4,
    }

    public void SaveDocuments(DocumentsToSave which)
    {
        if (which is DocumentsToSave.User or DocumentsToSave.UserAndLevels or DocumentsToSave.All) SaveUserFile();
        if (which is DocumentsToSave.Levels or DocumentsToSave.UserAndLevels or DocumentsToSave.All) SaveLevelFile(false);
        if (which is DocumentsToSave.All) SaveLevelFile(true);
    }

    private void SaveUserFile() => DocumentStorage.Save(UserDocument, UserFileName, isEncrypted: true, notesTime: true);

    private void SavePurchaseFile() => DocumentStorage.Save(PurchaseDocument, PurchaseFileName, isEncrypted: true, notesTime: true);

    private void SaveLevelFile(bool theme)
    {
        if (theme) DocumentStorage.Save(EventLevelDocument, EventLevelFileName, isEncrypted: true, notesTime: true);
        else DocumentStorage.Save(LevelDocument, LevelFileName, isEncrypted: true, notesTime: true);
    }

    public string GetStoredName(string fileName) => DataEncryptor.GetStoredName(fileName);

    /// <summary>Whether a downloaded level file is there and can be read.</summary>
    public bool HasStoredLevel(string levelName, bool fromEpisodes) => ReadStoredLevel(levelName, fromEpisodes) is not null;

    /// <summary>A level file that was downloaded or belongs to an episode added later; none if it is missing or damaged.</summary>
    public static XDocument? ReadStoredLevel(string levelName, bool fromEpisodes) => DocumentStorage.Read(
        DataEncryptor.GetStoredName(levelName + ".xml"), DocumentStorage.FileLocation.DataFolder, true, fromEpisodes, "None");
}
