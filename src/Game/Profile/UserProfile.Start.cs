using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The first steps of a session: settings, data files, then the loading routine.</summary>
public sealed partial class UserProfile
{
    public const string level_XML_Name = "LevelData.xml";
    public const string Theme_level_XML_Name = "Theme_LevelData.xml";
    public const string userData_XML_Name = "UserData.xml";
    public const string purchaseDetails_XML_Name = "PurchaseDetails.xml";
    public const string spotAd_XML_Name = "SpotAdData.xml";

    private const string UserDataDefault = "DataFiles/UserData", PurchasesDefault = "DataFiles/PurchaseDetails", SpotAdDefault = "DataFiles/SpotAdData";

    /// <summary>Products whose buyers count as big spenders.</summary>
    private static readonly string[] ExpensiveProducts =
    [
        "coins3", "coins4", "coins5", "coins6", "specialthemepaying", "payingsalecoins2", "payingsalecoins3",
        "payingsalecoins4", "payingsalecoins5", "payingsalebundle2", "payingsalebundle3", "payingsalebundle4",
        "payingsalebundle5",
    ];

    protected override void OnCreate()
    {
        Settings.SetInt("FBLoginScreenValue", 0);
        Settings.SetInt("ClickedWistarelLifeController", 0);
        Settings.SetInt("ClickedSornvaleLifeController", 0);
        TotalEpisodes = 1;
        // Counted with the levels the game once shipped with: the episode table is read only further down.
        UpdatePredefinedEpisodesAfterRuntime();

        if (instance != null)
        {
            Destroy(Object);
            return;
        }

        instance = this;
        highpriceskus.AddRange(ExpensiveProducts.Select(name => "com.talmesh.pelloria." + name));
        if (!ThemeSale.HasMore) DisplaySessioncount = TotalDisplaySessionCount;
        ReadEpisodeTable();
        AvatarDetails = GameData.Load<UserAvatar>("UserAvatar") ?? AvatarDetails;
        uniqueId = Settings.GetText(IdKey, uniqueId);

        ParseDataFiles();
        if (uniqueId.Length == 0) CoinLedger.Current.RestoreOwner();

        var build = KeyManager.Instance;
        TWITTERLINK = build.GetFieldValue_string("SharingLink", "");
        AppVersion = build.GetFieldValue_string("Version", "1.8.8");
        PlatForm = build.GetFieldValue_string("PlatForm", "Google");
        var storeHost = build.GetFieldValue_string("StoreHost", "");
        RateUsURL = storeHost.Length == 0 ? "" : $"https://{storeHost}/store/apps/details?id={build.GetFieldValue_string("AppId", "")}";
        const string versionKey = "CurrentAppVersion";
        UpdateManager.GoOnFrom(Settings.GetText(versionKey));
        Settings.SetText(versionKey, AppVersion);
        Settings.SetInt("ShopScreenType", 0);
        if (_currentTheme.Contains("Valentine")) SetTotalThemeLevels(30);
    }

    private void ReadEpisodeTable()
    {
        var table = GameData.Load<EpisodeLastLevels>("EpisodeLastLevels");
        if (table is null)
        {
            Log.Error("The episode table \"EpisodeLastLevels\" is missing");
            return;
        }

        AllEpisodeLastLevelDetails = table.EpisodeLevels;
        InGameEpisodes = staticEpisodes = table.TotalEpisodes;
        if (AllEpisodeLastLevelDetails.Find(e => e._episodeNumber == table.TotalEpisodes) is { } last) SetTotalLevel(last._lastLevelNumber);
    }

    // ---- Data files ----

    private void ParseDataFiles()
    {
        xdoc_levelData = OpenDocument(level_XML_Name, "DataFiles/LevelData");
        Theme_xdoc_levelData = OpenDocument(Theme_level_XML_Name, "DataFiles/Theme_LevelData");
        xdoc_userData = OpenDocument(userData_XML_Name, UserDataDefault);
        xdoc_purchaseDetails = OpenDocument(purchaseDetails_XML_Name, PurchasesDefault);
        new DataPatches(xdoc_levelData, Theme_xdoc_levelData, xdoc_userData).Apply();
        xdoc_SpotAd = OpenDocument(spotAd_XML_Name, SpotAdDefault);
        // Players from before there were other games have an empty list.
        if (!xdoc_SpotAd.Descendants(GameElement).Any()) xdoc_SpotAd = CreateDocument(spotAd_XML_Name, SpotAdDefault);
        StartRoutine(nameof(DataLoader));
        TakeIdentity();
    }

    /// <summary>Name and face as they are stored; who has no face yet gets one.</summary>
    internal void TakeIdentity()
    {
        ChooseAvatar();
        UserName = Settings.GetText(NameKey);
    }

    /// <summary>
    /// Opens one of the player's files. A damaged one has been put aside by then; the game goes on from the version
    /// before it or, if there is none, from what a new player gets.
    /// </summary>
    private static XDocument OpenDocument(string fileName, string defaults)
    {
        var stored = XMLParser.ParseXML(fileName, XMLParser.FileLocation.PersistantResource, isEncrypted: true, FromDirectory: false, "None");
        return stored ?? CreateDocument(fileName, defaults);
    }

    private static XDocument CreateDocument(string fileName, string defaults)
    {
        var fresh = XMLParser.ParseXML(defaults, XMLParser.FileLocation.ApplicationResource, isEncrypted: false, FromDirectory: false, "None");
        if (fresh is null)
        {
            Log.Error($"\"{defaults}\" is missing; {fileName} starts empty");
            fresh = new XDocument(new XElement("Resources"));
        }

        XMLParser.SaveXML(fresh, fileName, doEncrypt: true, doSavePrefs: true);
        return fresh;
    }

    private void ChooseAvatar()
    {
        avatarId = Settings.GetInt(AvatarKey);
        if (avatarId != 0 || AvatarDetails.lst_avatarImages.Count == 0) return;
        KeepAvatar(Chance.Pick(AvatarDetails.lst_avatarImages).avatarId);
    }

    // ---- Loading ----

    /// <summary>Events that were stored run again; before that nobody can tell which ones are over.</summary>
    public bool HaveEventsResumed { get; private set; }

    private IEnumerator<Wait> DataLoader()
    {
        UnlockTemporaryLevels();
        yield return Wait.Frame;

        LoadLevelData();
        UpdateLevelIfCompelteAll();
        UpdateLevelXmlIfNeeded(true);
        UpdateThemeLevelXmlIfNeeded(true, "");
        ReadPurchaseDetails(false);
        FillSpotAdPriorityList();
        yield return StartRoutine(nameof(AddNewPowerElements));

        LoadUserData();
        DataBaseManager.instance.FillListOnStartUp();
        LoadPlayingDay();
        DeviceInfo = ScreenTest.instance.isPhone ? "Phone" : "Tablet";
        yield return Wait.Seconds(0.5f);

        CheckIfOtherGameInstalled(false);
        ResumeEvents();
        const string resetKey = "ResetAllTournamentData";
        if (Settings.GetInt(resetKey) == 0)
        {
            Settings.SetInt(resetKey, 1);
            TournamentController.instance.ResetTournamentData();
            StarTournamentController.Instance.ResetTournamentData();
        }

        HaveEventsResumed = true;
    }

    private static void ResumeEvents()
    {
        LevelTournamentManager.Instance.InitLevelTournament();
        LevelGiftEventController.Instance.InitLevelGiftEvent();
        if (Settings.Has(TrophyTournamentManager.ToldKey)) Settings.SetInt(TrophyTournamentManager.ToldKey, 0);
        TrophyTournamentManager.Instance.InitTrophyTournament();
    }

    /// <summary>Somebody else plays from now on: all that is read once at the start is read for them.</summary>
    internal void ReloadForPlayer()
    {
        TakeIdentity();
        LoadPlayingDay();
        ReadPurchaseDetails(false);
        if (LifeController.instance != null) LifeController.instance.ReadStored();
        CountInfiniteLives();
        LeagueManager.Instance.ReadStored();
        Paying_NonPayingMangaer.instance.ReadStored();
        SessionManager.instance.StartSession();
        MegaBonusManager.instance.CheckForMegaBonus();
        InAppoffersManager.Instance.ReadStored();
        // A prize that waits is shown to them, whatever the one before has seen.
        CandyTournamentController.Instance.isRewardpopupViewed = true;
        ResumeEvents();
        ErasureRequest.Instance.Watch();
        StorePurchaseManager.Instance.ReloadForPlayer();
    }

    /// <summary>Coins and powers have been read; before that others see none.</summary>
    internal bool IsLoaded { get; private set; }

    /// <summary>Takes powers and coins from the file into the game.</summary>
    public void LoadUserData()
    {
        if (xdoc_userData?.Root is not { } root) return;
        PowerDetails.Clear();
        foreach (var power in root.Descendants(PowerElement))
            PowerDetails.Add(new PowerData(Number(power, "id"), Number(power, "value"), power.Attribute("Desc")?.Value ?? ""));
        if (root.Element(GoldElement) is { } gold) _CurrencyBalance = Number(gold, "value");
        UpdateCurrencyBalance();
        CoinLedger.Current.Open();
        IsLoaded = true;
    }

    /// <summary>Another account takes over this device: what is owned and was bought starts anew, with the balance that the game holds.</summary>
    public void DeleteUserData()
    {
        xdoc_purchaseDetails = CreateDocument(purchaseDetails_XML_Name, PurchasesDefault);
        xdoc_userData = CreateDocument(userData_XML_Name, UserDataDefault);
        WriteBalance(true);
        AddLaterPowers();
        LoadUserData();
    }

    /// <summary>An account that was here before returns, with the files it had.</summary>
    internal void RestoreFiles(IReadOnlyDictionary<string, XDocument> files)
    {
        (xdoc_userData, xdoc_levelData) = (files[userData_XML_Name], files[level_XML_Name]);
        Theme_xdoc_levelData = files.GetValueOrDefault(Theme_level_XML_Name) ?? Theme_xdoc_levelData;
        xdoc_purchaseDetails = files.GetValueOrDefault(purchaseDetails_XML_Name) ?? xdoc_purchaseDetails;
        new DataPatches(xdoc_levelData, Theme_xdoc_levelData!, xdoc_userData).ApplyAll();
        AddLaterPowers();
        LoadUserData();
        LoadLevelData();
        SaveAllXML(XmlToSave.AllXml);
        SavePurchaseFile();
    }

    private static int Number(XElement element, string attribute) => element.Attribute(attribute)?.Value.TryParseInt(0) ?? 0;

    // ---- Saving ----

    public enum XmlToSave
    {
        UserXml = 1,
        LevelXml = 2,
        UserAndLevelXml = 3,
        AllXml = 4,
    }

    public void SaveAllXML(XmlToSave which)
    {
        if (which is XmlToSave.UserXml or XmlToSave.UserAndLevelXml or XmlToSave.AllXml) SaveUserFile();
        if (which is XmlToSave.LevelXml or XmlToSave.UserAndLevelXml or XmlToSave.AllXml) SaveLevelFile(false);
        if (which is XmlToSave.AllXml) SaveLevelFile(true);
    }

    private void SaveUserFile() => XMLParser.SaveXML(xdoc_userData, userData_XML_Name, doEncrypt: true, doSavePrefs: true);

    private void SavePurchaseFile() => XMLParser.SaveXML(xdoc_purchaseDetails, purchaseDetails_XML_Name, doEncrypt: true, doSavePrefs: true);

    private void SaveLevelFile(bool theme)
    {
        if (theme) XMLParser.SaveXML(Theme_xdoc_levelData, Theme_level_XML_Name, doEncrypt: true, doSavePrefs: true);
        else XMLParser.SaveXML(xdoc_levelData, level_XML_Name, doEncrypt: true, doSavePrefs: true);
    }

    public string GetEncryptedString(string FileName) => DataEncryptor.GetEncryptedString(FileName);

    /// <summary>Whether a downloaded level file is there and can be read.</summary>
    public bool CheckIfLevelExists(string levelName, bool FromDirectory) => ReadStoredLevel(levelName, FromDirectory) is not null;

    /// <summary>A level file that was downloaded or belongs to an episode added later; none if it is missing or damaged.</summary>
    public static XDocument? ReadStoredLevel(string levelName, bool fromEpisodes) => XMLParser.ParseXML(
        DataEncryptor.GetEncryptedString(levelName + ".xml"), XMLParser.FileLocation.PersistantResource, true, fromEpisodes, "None");
}
