namespace Pelloria.Game;

/// <summary>
/// Knows which of the maker's other games have their picture on this device, and from when it is. There is one such
/// list for icons and one for banners.
/// </summary>
/// <param name="folder">Where the pictures are stored: one of the folders that <see cref="OtherGamesFiles"/>
/// names.</param>
/// <param name="cloudFolder">Where they are in the cloud.</param>
/// <param name="fileOf">The name of a game's picture in both folders.</param>
internal sealed class OtherGamePictures(string folder, string cloudFolder, Func<OtherGame, string> fileOf)
{
    internal string Folder => folder;

    internal string CloudFolder => cloudFolder;

    internal PictureDates Dates { get; } = new();

    /// <summary>The names of the pictures that are here and up to date.</summary>
    internal List<string> ReadyFiles { get; } = [];

    internal string FileOf(OtherGame game) => fileOf(game);

    internal bool IsReady(OtherGame game) => ReadyFiles.Contains(fileOf(game));

    internal void NoteReady(OtherGame game)
    {
        if (!IsReady(game))
            ReadyFiles.Add(fileOf(game));
    }
}
