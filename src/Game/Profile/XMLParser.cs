using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves the player's documents, and downloaded level files, between memory and storage.</summary>
public static class XMLParser
{
    public enum FileLocation
    {
        /// <summary>Comes with the game.</summary>
        ApplicationResource = 1,

        /// <summary>Lies in the data folder.</summary>
        PersistantResource = 2,
    }

    public enum PersistantDirectory
    {
        CommonLevels = 0,
        SpecialLevels = 1,
        Episodelevels = 2,
        None = 3,
    }

    private const int DeepestElement = 32;

    private const string NoDirectory = nameof(PersistantDirectory.None);

    private static string RuntimeEpisodes => UpdateManager.instance.DirectoryName;

    /// <summary>None if the document is missing or cannot be read; it never throws.</summary>
    public static XDocument? ParseXML(string path, FileLocation location, bool isEncrypted, bool FromDirectory, string directoryName)
    {
        if (location == FileLocation.ApplicationResource) return ParseResource(path);
        if (location != FileLocation.PersistantResource) return null;
        if (directoryName != NoDirectory && !fileExistsInDirectory(path, DataEncryptor.GetEncryptedString(directoryName))) return null;
        var file = FromDirectory && directoryName == NoDirectory ? Join(RuntimeEpisodes, path) : path;
        return PlayerFiles.Current.Read(file, text => Parse(isEncrypted ? DataEncryptor.Decrypt(text) : text));
    }

    public static Task<XDocument> ParseAsync(string text, LoadOptions options) => Task.Run(() => Parse(text, options));

    /// <summary>Loads a file by its full path.</summary>
    public static Task<XDocument> LoadAsync(string fullPath) =>
        Task.Run(() => Parse(File.ReadAllText(fullPath)));

    /// <summary>Stores a document in the data folder, with what it holds at the end of this frame.</summary>
    public static void SaveXML(XDocument? document, string fileName, bool doEncrypt, bool doSavePrefs)
    {
        if (document is null) return;
        SaveXMLToPath(document, fileName, "", doEncrypt);
        if (doSavePrefs) Settings.SetText(fileName + "-New", Clock.Local.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Like <see cref="SaveXML"/>, in a folder below the data folder.</summary>
    public static void SaveXMLToPath(XDocument? document, string fileName, string folder, bool doEncrypt)
    {
        if (document is null) return;
        PlayerFiles.Current.Save(Join(folder, fileName), () =>
        {
            var write = DocumentText.Take(document);
            return doEncrypt ? DataEncryptor.Enciphered(write) : write;
        });
    }

    public static bool fileExists(string path, FileLocation location) => location switch
    {
        FileLocation.ApplicationResource => true,
        FileLocation.PersistantResource => PlayerFiles.Current.Exists(path),
        _ => false,
    };

    public static bool fileExistsInDirectory(string path, string directoryName)
    {
        var isRuntimeEpisode = directoryName == NoDirectory;
        var folder = isRuntimeEpisode ? RuntimeEpisodes : directoryName;
        return PlayerFiles.Current.FolderExists(folder) && PlayerFiles.Current.Exists(isRuntimeEpisode ? Join(folder, path) : path);
    }

    public static bool DirectoryExists(string name) => name.Length > 0 && PlayerFiles.Current.FolderExists(DataEncryptor.GetEncryptedString(name));

    public static void deleteDirectory(string? name)
    {
        if (!string.IsNullOrEmpty(name)) PlayerFiles.Current.DeleteFolder(DataEncryptor.GetEncryptedString(name));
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
