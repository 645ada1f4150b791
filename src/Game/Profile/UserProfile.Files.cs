using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens and saves the files that hold all that the player has reached, owns and has bought.</summary>
public sealed partial class UserProfile
{
    public const string LevelFileName = "LevelData.xml";
    public const string EventLevelFileName = "Theme_LevelData.xml";
    public const string UserFileName = "UserData.xml";
    public const string PurchaseFileName = "PurchaseDetails.xml";
    public const string OtherGamesFileName = "SpotAdData.xml";

    /// <summary>What a new player begins with, below content/data.</summary>
    private const string UserDataDefault = "DataFiles/UserData",
        PurchasesDefault = "DataFiles/PurchaseDetails",
        SpotAdDefault = "DataFiles/SpotAdData";

    /// <summary>
    /// Opens one of the player's files. A damaged one has been put aside by then; the game goes on from the version
    /// before it or, if there is none, from what a new player gets.
    /// </summary>
    private static XDocument OpenDocument(string fileName, string defaults)
    {
        var stored = DocumentStorage.ReadStored(fileName, isEncrypted: true);
        return stored ?? CreateDocument(fileName, defaults);
    }

    private static XDocument CreateDocument(string fileName, string defaults)
    {
        var fresh = DocumentStorage.ReadContent(defaults);
        if (fresh is null)
        {
            Log.Error($"\"{defaults}\" is missing; {fileName} starts empty");
            fresh = new XDocument(new XElement("Resources"));
        }

        DocumentStorage.Save(fresh, fileName, isEncrypted: true, notesTime: true);
        return fresh;
    }

    // ---- Another player on this device ----

    /// <summary>
    /// Another account takes over this device: what is owned and was bought starts anew, with the balance that the game
    /// holds.
    /// </summary>
    public void DeleteUserData()
    {
        PurchaseDocument = CreateDocument(PurchaseFileName, PurchasesDefault);
        UserDocument = CreateDocument(UserFileName, UserDataDefault);
        WriteBalance(savesNow: true);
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

    // ---- Saving ----

    [Flags]
    public enum DocumentsToSave
    {
        User = 1,
        Levels = 2,
        EventLevels = 4,
        UserAndLevels = User | Levels,
        All = User | Levels | EventLevels,
    }

    public void SaveDocuments(DocumentsToSave which)
    {
        if (which.HasFlag(DocumentsToSave.User))
            SaveUserFile();
        if (which.HasFlag(DocumentsToSave.Levels))
            SaveLevelFile(ofEvents: false);
        if (which.HasFlag(DocumentsToSave.EventLevels))
            SaveLevelFile(ofEvents: true);
    }

    private void SaveUserFile() => DocumentStorage.Save(UserDocument, UserFileName, isEncrypted: true, notesTime: true);

    private void SavePurchaseFile() =>
        DocumentStorage.Save(PurchaseDocument, PurchaseFileName, isEncrypted: true, notesTime: true);

    /// <param name="ofEvents">Saves the levels of events; otherwise those of the road.</param>
    private void SaveLevelFile(bool ofEvents)
    {
        if (ofEvents)
            DocumentStorage.Save(EventLevelDocument, EventLevelFileName, isEncrypted: true, notesTime: true);
        else
            DocumentStorage.Save(LevelDocument, LevelFileName, isEncrypted: true, notesTime: true);
    }

    public string GetStoredName(string fileName) => DataEncryptor.GetStoredName(fileName);

    /// <summary>Whether a downloaded level file is there and can be read.</summary>
    public bool HasStoredLevel(string levelName, bool fromEpisodes) =>
        ReadStoredLevel(levelName, fromEpisodes) is not null;

    /// <summary>A downloaded level file; null if it is missing or damaged.</summary>
    /// <param name="fromEpisodes">It belongs to an episode that was added after release, and lies in the folder of
    /// those.</param>
    public static XDocument? ReadStoredLevel(string levelName, bool fromEpisodes)
    {
        var file = DataEncryptor.GetStoredName(levelName + ".xml");
        return DocumentStorage.ReadStored(
            fromEpisodes ? DocumentStorage.Join(AddedEpisodes.Instance.DirectoryName, file) : file,
            isEncrypted: true
        );
    }

    // ---- Elements of a file ----

    private static int Number(XElement element, string attribute) =>
        element.Attribute(attribute)?.Value.ToIntOrDefault(0) ?? 0;

    /// <summary>Finds an element, or makes it.</summary>
    private static XElement Require(XElement root, string name)
    {
        if (root.Element(name) is { } found)
            return found;
        var made = new XElement(name);
        root.Add(made);
        return made;
    }
}
