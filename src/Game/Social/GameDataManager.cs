/*
 * Keeps each request as an XML element in a file, identified by MeId, FbId and Data together. The
 * document is read on first use and then stays in memory; adding or removing a request writes it
 * back whole. Update_Level_Data leaves that file alone and hands level records to UserProfile.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>Remembers what the player has asked friends for or sent to them, and when: a friend gets a life once a day.</summary>
public sealed class GameDataManager : Singleton<GameDataManager>
{
    public const string FbData_XML_Name = "FacebookData.dat";

    private const string Request = "FBReqData";

    private XDocument? document;

    public static GameDataManager instance => Instance;

    /// <summary>
    /// If nothing with a root can be read, an empty document takes its place, so Root is there when
    /// a request is added.
    /// </summary>
    public XDocument xdoc_fbData => document ??=
        XMLParser.ParseXML(FbData_XML_Name, XMLParser.FileLocation.PersistantResource, isEncrypted: false, FromDirectory: false,
            nameof(XMLParser.PersistantDirectory.None)) is { Root: not null } kept
            ? kept
            : new XDocument(new XElement("Resources"));

    /// <summary>
    /// Doesn't look for an equal request. Find returns the first in the document, so a newer time
    /// is read only once the older element has been removed.
    /// </summary>
    public void Insert_FBAppRequestNode(string meId, string fbId, string data, string timeStamp)
    {
        xdoc_fbData.Root!.Add(new XElement(Request, new XAttribute("MeId", meId), new XAttribute("FbId", fbId), new XAttribute("Data", data), new XAttribute("TimeStamp", timeStamp)));
        Save();
    }

    /// <summary>In Unix seconds; 0 if there was none.</summary>
    public double Get_RequestTimeStamp(string meId, string fbId, string data) =>
        double.TryParse(Find(meId, fbId, data)?.Attribute("TimeStamp")?.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var time) ? time : 0;

    public void Remove_FBAppRequestNode(string meId, string fbId, string data)
    {
        if (Find(meId, fbId, data) is not { } request) return;
        request.Remove();
        Save();
    }

    /// <summary>Takes over level records that the cloud has sent.</summary>
    public void Update_Level_Data(List<int> lstUpdatedLocalLevelNo, List<LevelData> lstCurrentLocalData)
    {
        var profile = UserProfile.instance;
        foreach (var level in lstUpdatedLocalLevelNo)
        {
            // Numbers without a record in the list are skipped.
            if (lstCurrentLocalData.Find(one => one.LevelNo == level) is not { } record) continue;
            // Episode 0 counts as not set, and is worked out from the level number in the caller's
            // own record.
            if (record.EpisodeNumber == 0) record.EpisodeNumber = profile.GetEpisodeNumberFromLevelNumber(level, "");
            profile.UpdateLevelData(record, false, "");
        }
    }

    private XElement? Find(string meId, string fbId, string data) => xdoc_fbData.Descendants(Request).FirstOrDefault(request =>
        request.Attribute("MeId")?.Value == meId && request.Attribute("FbId")?.Value == fbId && request.Attribute("Data")?.Value == data);

    /// <summary>
    /// Written unencrypted, as xdoc_fbData reads it; the two must agree.
    /// </summary>
    private void Save() => XMLParser.SaveXML(xdoc_fbData, FbData_XML_Name, doEncrypt: false, doSavePrefs: true);
}
