using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Episodes that were added after release. The cloud tells how many levels there are by now; the files of each new episode are fetched
/// once, and with all of them on disk the road leads on. They join in their order, one after the other, again at every start.
/// </summary>
public sealed class UpdateManager : Singleton<UpdateManager>
{
    internal const string Episode_XML_Name = "Episode-";

    private const string LevelName = "Level-";

    /// <summary>The folder of their files; its stored name once the manager has started.</summary>
    public string DirectoryName = "EpisodeLevels";

    /// <summary>One for each episode number.</summary>
    public List<RuntimeEpisodeDetails> EpisodeDetails = [];

    /// <summary>Their tips, by level.</summary>
    public List<TipData> LevelHintDetails = [];

    /// <summary>Files are on their way.</summary>
    public bool downloadingXML;

    /// <summary>Meanwhile the cloud has told of more levels.</summary>
    public bool callAfterDownloadDone;

    /// <summary>What has been asked for since the game began: nothing is asked for twice.</summary>
    private readonly HashSet<string> asked = [];

    public static UpdateManager instance => Instance;

    private static UserProfile Profile => UserProfile.instance;

    private static string CountKey(string version) => "LevelUpdateForVersion_" + version;

    /// <summary>All levels that this version may show by now.</summary>
    internal static int KnownLevels
    {
        get => Settings.GetInt(CountKey(Profile.AppVersion));
        private set => Settings.SetInt(CountKey(Profile.AppVersion), value);
    }

    private static string DoneKey(int episode) => $"RuntimeEpisode_{episode}_xmlDownloaded";

    private static string Folder(int episode) => $"pl-episode-{episode}-xmls";

    /// <summary>Where the files of a land lie that came after release.</summary>
    internal static string BucketOf(int episode) => "pl-runtime-episode/" + Folder(episode);

    private static EpisodeLevels? Row(int episode) => Profile.AllEpisodeLastLevelDetails.Find(one => one._episodeNumber == episode);

    protected override void OnEnable() => DataBaseManager.OnEpisodeXMLDownloaded += OnXmlDownloadComplete;

    protected override void OnDisable() => DataBaseManager.OnEpisodeXMLDownloaded -= OnXmlDownloadComplete;

    protected override void OnStart()
    {
        DirectoryName = DataEncryptor.GetEncryptedString("Episodelevels");
        StartRoutine(Begin());
    }

    private IEnumerator<Wait> Begin()
    {
        // The player's records are read first.
        while (UserProfile.instance == null || UserProfile.LastUnlokedLevel == 0) yield return Wait.Frame;
        AddEpisodeDataIfAvailable();
    }

    public void AddEpisodeDataIfAvailable()
    {
        if (UserProfile.TotalLevels < KnownLevels) CheckForRuntimeEpisodes();
    }

    // ---- How many there are ----

    /// <summary>Lands that have been fetched stay when the game is updated: there may be no network to ask for the new version's number.</summary>
    /// <param name="version">The one that ran last.</param>
    internal static void GoOnFrom(string version)
    {
        if (KnownLevels == 0 && GameVersion.IsOlder(version, Profile.AppVersion)) KnownLevels = Settings.GetInt(CountKey(version));
    }

    /// <param name="NewLevels">All levels that this version may show by now.</param>
    public void CheckForNewEpisode(int NewLevels)
    {
        Log.Info("Updatemanager Check New Episode " + NewLevels.ToString(CultureInfo.InvariantCulture));
        if (NewLevels < 1) return;
        if (KnownLevels < NewLevels) KnownLevels = NewLevels;
        if (downloadingXML) callAfterDownloadDone = true;
        else CheckForRuntimeEpisodes();
    }

    public void CheckForRuntimeEpisodes()
    {
        // A part of an episode does not count yet.
        if (Row(Profile.staticEpisodes) is not { _totalLevelsInEpisode: > 0 } last) return;
        Profile.RuntimeEpisodes = Math.Max((KnownLevels - last._lastLevelNumber) / last._totalLevelsInEpisode, 0);
        StartNewEpisodeDownload(Profile.staticEpisodes);
    }

    // ---- One episode after the other ----

    /// <summary>Takes in what is on disk, up to the first episode that has to be waited for.</summary>
    public void StartNewEpisodeDownload(int LastAvailableEpisode)
    {
        var registered = false;
        for (var episode = LastAvailableEpisode + 1; episode <= Profile.staticEpisodes + Profile.RuntimeEpisodes; episode++)
        {
            if (EpisodeDetails.Exists(one => one.EpisodeNumber == episode)) continue;
            if (Settings.GetInt(DoneKey(episode)) == 0 || ReadDocument(episode) is not { } document)
            {
                Fetch(Folder(episode), () => DataBaseManager.instance.GetEpisodesTotalXML(Folder(episode)));
                break;
            }

            if (!ParseXMLDataToList(document, episode)) break;
            registered = true;
        }

        if (registered) ShowNewLevels();
    }

    public void OnXmlDownloadComplete(string episodeName, string xmlName)
    {
        var parts = episodeName.Split('/') is [_, var folder, ..] ? folder.Split('-') : [];
        var episode = parts.Length > 2 ? parts[2].TryParseInt(0) : 0;
        downloadingXML = false;
        if (episode > 0)
        {
            asked.Add(Folder(episode));
            Settings.SetInt(DoneKey(episode), 0);
            CheckAndCallDataParse(episode);
        }

        if (downloadingXML || !callAfterDownloadDone) return;
        callAfterDownloadDone = false;
        CheckForRuntimeEpisodes();
    }

    public void CheckAndCallDataParse(int i)
    {
        if (EpisodeDetails.Exists(one => one.EpisodeNumber == i) || ReadDocument(i) is not { } document || !ParseXMLDataToList(document, i)) return;
        ShowNewLevels();
        StartNewEpisodeDownload(i);
    }

    private static XDocument? ReadDocument(int episode) => UserProfile.ReadStoredLevel(Episode_XML_Name + episode.ToString(CultureInfo.InvariantCulture), true);

    private void Fetch(string name, Action fetch)
    {
        if (!Internet.IsReachable || !asked.Add(name)) return;
        downloadingXML = true;
        fetch();
    }

    // ---- Taking one in ----

    /// <returns>Whether its levels can be played now.</returns>
    public bool ParseXMLDataToList(XDocument xdoc, int EpisodeNumber)
    {
        if (Row(EpisodeNumber - 1) is not { } before) return false;
        // The road has room for as many levels in each land.
        if (EpisodeDocument.Read(xdoc, EpisodeNumber, before._totalLevelsInEpisode) is not { } details) return false;
        if (!CheckForAllAvailableXML(EpisodeNumber, details.TotalLevels)) return false;
        details.IsDone = true;
        Profile.HardLevelDataFromList.AddRange(EpisodeDocument.HardLevels(xdoc));
        AddHintData(details.HintDetails);
        EpisodeDetails.RemoveAll(one => one.EpisodeNumber == EpisodeNumber);
        EpisodeDetails.Add(details);
        Settings.SetInt(DoneKey(EpisodeNumber), 1);
        UpdateEpisodeLastLevelDetails(EpisodeNumber);
        Profile.InGameEpisodes = Math.Max(Profile.InGameEpisodes, EpisodeNumber);
        return true;
    }

    /// <summary>Asks for the levels that are missing.</summary>
    public bool CheckForAllAvailableXML(int EpisodeNumber, int TotalLevelsInEpisode)
    {
        var first = Row(EpisodeNumber - 1)!._lastLevelNumber + 1;
        var missing = Enumerable.Range(first, TotalLevelsInEpisode).Select(level => $"{LevelName}{level}.xml")
            .Where(name => !XMLParser.fileExistsInDirectory(DataEncryptor.GetEncryptedString(name), nameof(XMLParser.PersistantDirectory.None))).ToList();
        foreach (var name in missing) Fetch(name, () => DataBaseManager.instance.DownloadEpisodeXML(BucketOf(EpisodeNumber), name));
        return missing.Count == 0;
    }

    public void AddHintData(List<RuntimeEpisodeDetails.LoadingTip> tips)
    {
        foreach (var tip in tips) LevelHintDetails.AddRange(EpisodeDocument.Levels(tip.LevelDetails).Select(level => new TipData(tip.TipId, level)));
    }

    public void UpdateEpisodeLastLevelDetails(int EpisodeNumberToCheck)
    {
        if (Row(EpisodeNumberToCheck) is null && Row(EpisodeNumberToCheck - 1) is { } before
            && EpisodeDetails.Find(one => one.EpisodeNumber == EpisodeNumberToCheck) is { } added)
        {
            var last = before._lastLevelNumber + added.TotalLevels;
            Profile.AllEpisodeLastLevelDetails.Add(new EpisodeLevels(EpisodeNumberToCheck, added.TotalLevels, last));
            UserProfile.SetTotalLevel(last);
        }

        // Whoever had won everything can go on.
        Profile.UpdateLevelIfCompelteAll();
        Profile.LoadLevelData();
    }

    private void ShowNewLevels()
    {
        StopRoutine(nameof(LeadRoadOn));
        StartRoutine(nameof(LeadRoadOn));
    }

    /// <summary>Whatever lies over the map, or waits for it, comes first. A road that wakes meanwhile finds the new levels by itself.</summary>
    public IEnumerator<Wait> LeadRoadOn()
    {
        while (!IsMapFree) yield return Wait.Frame;
        // It is shown anew only if it does not know of them yet.
        EpisodeScrollManager.Instance!.PrepareRuntimeEpisodes();
    }

    private static bool IsMapFree
    {
        get
        {
            var (map, road) = (EpisodeScreenManager.instance, EpisodeScrollManager.Instance);
            return map != null && road != null && road.Object.ActiveInTree && EpisodeScreenManager.IsMapOnTop && EpisodeScreenManager.lst_popups.Count == 0
                && !EpisodeScreenManager.IntroAnimationRunning && !map.isNormalFlowRunning
                && map.EpisodeData is { _unlockLevel: false, _unlockEpisode: false, _callBoostScreen: false };
        }
    }
}
