using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What other editions of the game do with documents and folders beyond <see cref="DocumentStorage"/>. Nothing in this
/// edition calls it.
/// </summary>
public static class EditionDocuments
{
    public enum FileLocation
    {
        /// <summary>Comes with the game.</summary>
        GameContent = 1,

        /// <summary>Lies in the data folder.</summary>
        DataFolder = 2,
    }

    public static Task<XDocument> ParseAsync(string text, LoadOptions options) =>
        Task.Run(() => DocumentStorage.Parse(text, options));

    public static bool FileExists(string path, FileLocation location) =>
        location switch
        {
            // Whatever the game asks for there has come with it.
            FileLocation.GameContent => true,
            FileLocation.DataFolder => PlayerFiles.Current.Exists(path),
            _ => false,
        };

    public static bool DirectoryExists(string name) =>
        name.Length > 0 && PlayerFiles.Current.FolderExists(DataEncryptor.GetStoredName(name));

    public static void DeleteDirectory(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            PlayerFiles.Current.DeleteFolderAtOnce(DataEncryptor.GetStoredName(name));
    }
}
