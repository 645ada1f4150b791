using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Episodes that were made after the release: how many levels there are by now, and the files of the new ones.</summary>
public sealed partial class DataBaseManager
{
    private const string EpisodeBucket = "pl-runtime-episode", Asking = "waiting", Answered = "GotResponse";

    public string Status_RuntimeEpisode = "";

    /// <summary>Levels added after release have been looked for.</summary>
    public bool CheckedForRuntimeEpisodeData;

    /// <summary>Files on their way.</summary>
    public int totalXMLToBeDownloaded;

    /// <summary>The player runs out of levels. Without a network the question waits for it: there may be no further win to ask after.</summary>
    internal void LookForNewLevels()
    {
        StopRoutine(nameof(AskForNewLevels));
        StartRoutine(nameof(AskForNewLevels));
    }

    public IEnumerator<Wait> AskForNewLevels()
    {
        while (!Internet.IsReachable) yield return Wait.Frame;
        CheckForUnlockedLevelAndEpsiodeSync();
    }

    /// <summary>Who has come to the last episode of this build is told of new ones.</summary>
    public void CheckForUnlockedLevelAndEpsiodeSync()
    {
        var profile = UserProfile.instance;
        if (profile == null || WaitsForUser(CheckForUnlockedLevelAndEpsiodeSync)) return;
        if (profile.AllEpisodeLastLevelDetails.Find(one => one._episodeNumber == profile.staticEpisodes) is not { } last) return;
        if (UserProfile.LastUnlokedLevel <= last._lastLevelNumber - last._totalLevelsInEpisode || Status_RuntimeEpisode == Asking) return;
        Status_RuntimeEpisode = Asking;
        GetEpisodeUpdateData(profile.AppVersion, profile.PlatForm);
    }

    public void GetEpisodeUpdateData(string appversion, string platform)
    {
        if (WaitsForUser(() => GetEpisodeUpdateData(appversion, platform))) return;
        var key = new Row { ["AppVersion"] = appversion, ["Platform"] = platform };
        Online.Ask("how many levels there are", services => services.Tables.Load("PL_EpisodeUpdate", key), answer =>
        {
            if (this == null) return;
            Status_RuntimeEpisode = Answered;
            // After a request that has failed the next win asks again.
            CheckedForRuntimeEpisodeData |= answer.IsDone;
            if (answer.Value is { } row) UpdateManager.instance.CheckForNewEpisode(row.Number("TotalLevels"));
        });
    }

    /// <summary>Fetches everything of an episode.</summary>
    /// <param name="episodebucket">Its folder, such as "pl-episode-54-xmls".</param>
    public void GetEpisodesTotalXML(string episodebucket)
    {
        var bucket = Bucket(EpisodeBucket, "pl-runtime-episode-1");
        Online.Ask("look for an episode", services => services.ObjectStore.List(bucket, episodebucket + "/"), answer =>
        {
            if (this == null) return;
            var before = totalXMLToBeDownloaded;
            var files = (answer.Value ?? []).Select(name => name.Split('/')).Where(parts => parts.Length > 1 && parts[0] == episodebucket && parts[1].Length > 0).ToList();
            if (answer.IsDone && !files.Exists(file => file[1].StartsWith(UpdateManager.Episode_XML_Name, StringComparison.Ordinal)))
                Log.Warn($"{bucket} has no {UpdateManager.Episode_XML_Name}*.xml in a folder {episodebucket}");
            foreach (var file in files) DownloadEpisodeXML($"{bucket}/{episodebucket}", file[1]);
            // An answer is owed also when there is nothing to fetch.
            if (totalXMLToBeDownloaded == 0 && before == 0) TellEpisodeFile($"{bucket}/{episodebucket}", "");
        });
    }

    /// <summary>Whoever waits is told when the last file on its way has come or has failed.</summary>
    public void DownloadEpisodeXML(string episodebucket, string xmlname)
    {
        if (string.IsNullOrEmpty(xmlname)) return;
        totalXMLToBeDownloaded++;
        AskForDocument(episodebucket, xmlname, document =>
        {
            if (document is not null) SaveXMLToDataPathForEpisode(DataEncryptor.GetEncryptedString(xmlname), document);
            if (--totalXMLToBeDownloaded == 0) TellEpisodeFile(episodebucket, xmlname);
        });
    }

    public void SaveXMLToDataPathForEpisode(string xmlName, XDocument xDoc) =>
        XMLParser.SaveXMLToPath(xDoc, xmlName, DataEncryptor.GetEncryptedString(nameof(XMLParser.PersistantDirectory.Episodelevels)), true);
}
