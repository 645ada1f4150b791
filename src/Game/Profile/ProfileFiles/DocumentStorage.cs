using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads and writes XML documents: those that come with the game, and in the data folder the player's own and
/// downloaded levels.
/// </summary>
public static class DocumentStorage
{
    /// <summary>How deep elements may be nested. Documents of this game are far less deep.</summary>
    private const int MaxDepth = 32;

    /// <summary>
    /// Reads a document of the data folder. It never throws: one that is missing or cannot be read is null.
    /// </summary>
    public static XDocument? ReadStored(string path, bool isEncrypted) =>
        PlayerFiles.Current.Read(path, text => Parse(isEncrypted ? DataEncryptor.Decrypt(text) : text));

    /// <summary>Reads a document that comes with the game; null if it is missing or cannot be read.</summary>
    /// <param name="path">Below content/data, without ".xml".</param>
    public static XDocument? ReadContent(string path)
    {
        if (GameData.ReadText(path) is not { } text)
            return null;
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

    /// <summary>Loads a file by its full path.</summary>
    public static XDocument LoadFile(string fullPath) => Parse(File.ReadAllText(fullPath));

    /// <summary>Stores one of the player's own files in the data folder, as it is at the end of this frame.</summary>
    public static void Save(XDocument? document, string fileName, bool isEncrypted)
    {
        if (document is null)
            return;
        SaveInFolder(document, fileName, folder: "", isEncrypted);
        RecordSaveTime(fileName);
    }

    /// <summary>Notes in the settings when a file was saved last, for people who look into them.</summary>
    private static void RecordSaveTime(string fileName) =>
        Settings.SetText(fileName + "-New", Clock.LocalNow.ToString(CultureInfo.InvariantCulture));

    /// <summary>Stores any document, as it is at the end of this frame.</summary>
    /// <param name="folder">Below the data folder; empty for that folder itself.</param>
    public static void SaveInFolder(XDocument? document, string fileName, string folder, bool isEncrypted)
    {
        if (document is null)
            return;
        PlayerFiles.Current.Save(Join(folder, fileName), () =>
        {
            var write = DocumentText.TakeSnapshot(document);
            return isEncrypted ? DataEncryptor.MakeEncryptingWriter(write) : write;
        });
    }

    /// <summary>Whether a file has been stored by <see cref="SaveInFolder"/>.</summary>
    public static bool FileExistsInFolder(string fileName, string folder) =>
        PlayerFiles.Current.FolderExists(folder) && PlayerFiles.Current.Exists(Join(folder, fileName));

    internal static string Join(string folder, string file) => folder.Length == 0 ? file : folder + "/" + file;

    /// <summary>Throws on text that is no XML, or is nested too deeply.</summary>
    public static XDocument Parse(string text)
    {
        // The time to build a document grows with the square of its depth: a damaged one would hold the game for
        // minutes.
        using var reader = XmlReader.Create(new StringReader(text));
        while (reader.Read())
            if (reader.Depth > MaxDepth)
                throw new XmlException($"<{reader.Name}> lies in more than {MaxDepth} others");
        return XDocument.Parse(text, LoadOptions.PreserveWhitespace);
    }
}
