using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves the player's documents, and downloaded level files, between memory and storage.</summary>
public static class DocumentStorage
{
    public enum FileLocation
    {
        /// <summary>Comes with the game.</summary>
        GameContent = 1,

        /// <summary>Lies in the data folder.</summary>
        DataFolder = 2,
    }

    public enum StoredLevelFolder
    {
        CommonLevels = 0,
        SpecialLevels = 1,
        Episodelevels = 2,
        None = 3,
    }

    private const int DeepestElement = 32;

    private const string NoDirectory = nameof(StoredLevelFolder.None);

    private static string AddedEpisodesFolder => AddedEpisodes.Instance.DirectoryName;

    /// <summary>None if the document is missing or cannot be read; it never throws.</summary>
    public static XDocument? Read(string path, FileLocation location, bool isEncrypted, bool fromEpisodes, string directoryName)
    {
        if (location == FileLocation.GameContent) return ParseResource(path);
        if (location != FileLocation.DataFolder) return null;
        if (directoryName != NoDirectory && !FileExistsInDirectory(path, DataEncryptor.GetStoredName(directoryName))) return null;
        var file = fromEpisodes && directoryName == NoDirectory ? Join(AddedEpisodesFolder, path) : path;
        return PlayerFiles.Current.Read(file, text => Parse(isEncrypted ? DataEncryptor.Decrypt(text) : text));
    }

    public static Task<XDocument> ParseAsync(string text, LoadOptions options) => Task.Run(() => Parse(text, options));

    /// <summary>Loads a file by its full path.</summary>
    public static Task<XDocument> LoadAsync(string fullPath) =>
        Task.Run(() => Parse(File.ReadAllText(fullPath)));

    /// <summary>Stores a document in the data folder, with what it holds at the end of this frame.</summary>
    public static void Save(XDocument? document, string fileName, bool isEncrypted, bool notesTime)
    {
        if (document is null) return;
        SaveInFolder(document, fileName, "", isEncrypted);
        if (notesTime) Settings.SetText(fileName + "-New", Clock.Local.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Like <see cref="Save"/>, in a folder below the data folder.</summary>
    public static void SaveInFolder(XDocument? document, string fileName, string folder, bool isEncrypted)
    {
        if (document is null) return;
        PlayerFiles.Current.Save(Join(folder, fileName), () =>
        {
            var write = DocumentText.Take(document);
            return isEncrypted ? DataEncryptor.Enciphered(write) : write;
        });
    }

    public static bool FileExists(string path, FileLocation location) => location switch
    {
        FileLocation.GameContent => true,
        FileLocation.DataFolder => PlayerFiles.Current.Exists(path),
        _ => false,
    };

    public static bool FileExistsInDirectory(string path, string directoryName)
    {
        var isRuntimeEpisode = directoryName == NoDirectory;
        var folder = isRuntimeEpisode ? AddedEpisodesFolder : directoryName;
        return PlayerFiles.Current.FolderExists(folder) && PlayerFiles.Current.Exists(isRuntimeEpisode ? Join(folder, path) : path);
    }

    public static bool DirectoryExists(string name) => name.Length > 0 && PlayerFiles.Current.FolderExists(DataEncryptor.GetStoredName(name));

    public static void DeleteDirectory(string? name)
    {
        if (!string.IsNullOrEmpty(name)) PlayerFiles.Current.DeleteFolder(DataEncryptor.GetStoredName(name));
    }

    private static string Join(string folder, string file) => folder.Length == 0 ? file : folder + "/" + file;

    /// <summary>Throws on anything that is no document of this game.</summary>
    public static XDocument Parse(string text, LoadOptions options = LoadOptions.PreserveWhitespace)
    {
        // The time to build a document grows with the square of its depth: a damaged one would hold the game for minutes.
        using var reader = XmlReader.Create(new StringReader(text));
        while (reader.Read())
            if (reader.Depth > DeepestElement) throw new XmlException($"<{reader.Name}> lies in more than {DeepestElement} others");
        return XDocument.Parse(text, options);
    }

    private static XDocument? ParseResource(string path)
    {
        if (GameData.ReadText(path) is not { } text) return null;
        try
        {
            return Parse(text);
        }
        catch (XmlException e)
        {
            Log.Error($"content/data/{path}.xml cannot be read: {e.Message}");
            return null;
        }
    }
}
