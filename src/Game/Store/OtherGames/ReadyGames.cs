using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The games of the downloaded list whose pictures are all here, so that they can be shown: those for kids as soon as
/// they have icons, the others as soon as all games have icons and banners.
/// </summary>
internal sealed class ReadyGames(OtherGameDownloads downloads)
{
    /// <summary>Settings key: 1 once all icons of games for kids are here.</summary>
    private const string KidsIconsKey = "KidsIconDownloade";

    /// <summary>
    /// Settings key: the version of the latest list of which games could be shown, if only those for kids. The game
    /// itself does not read it.
    /// </summary>
    private const string ReadyVersionKey = "SpotAdDataUpdateDate";

    /// <summary>Settings key: 1 once <see cref="ForgetOldVersion"/> has done its work.</summary>
    private const string ResetKey = "SpotAdDataReset";

    /// <summary>More games are ready. Also called for each picture that comes later.</summary>
    internal event Action? Changed;

    internal List<OtherGame> ForEverybody { get; } = [];

    internal List<OtherGame> ForKids { get; } = [];

    /// <summary>All icons and banners of the listed games are here.</summary>
    internal bool HasAllPictures { get; private set; }

    internal bool HasKidsIcons { get; private set; }

    /// <summary>In this session or an earlier one.</summary>
    internal static bool HasEverHadKidsIcons => Settings.GetInt(KidsIconsKey) != 0;

    /// <summary>
    /// Once on each device: deletes what an earlier version of the game has stored under
    /// <see cref="ReadyVersionKey"/>, as it no longer holds.
    /// </summary>
    internal static void ForgetOldVersion()
    {
        if (Settings.GetInt(ResetKey) == 1)
            return;
        Settings.Delete(ReadyVersionKey);
        Settings.SetInt(ResetKey, 1);
    }

    /// <summary>One more picture is here.</summary>
    internal void Update(DownloadedGameList list)
    {
        if (list.ForKids.Count > 0 && downloads.Icons.AreReady(list.ForKids))
            AddKidsGames(list.ForKids);
        List<OtherGame> all = [.. list.ForEverybody, .. list.ForKids];
        if (all.Count > 0 && downloads.Icons.AreReady(all) && downloads.Banners.AreReady(all))
            AddGames(list.ForEverybody);
    }

    private void AddKidsGames(List<OtherGame> games)
    {
        if (ForKids.Count == 0)
            ForKids.AddRange(games);
        HasKidsIcons = true;
        Settings.SetInt(KidsIconsKey, 1);
        NoteReady();
    }

    private void AddGames(List<OtherGame> games)
    {
        if (ForEverybody.Count == 0)
            ForEverybody.AddRange(games);
        var isFirstTime = !HasAllPictures;
        HasAllPictures = true;
        NoteReady();
        // Saving them when the player leaves would come too late if the program is ended from outside.
        if (isFirstTime)
            downloads.SaveDates();
    }

    private void NoteReady()
    {
        Settings.SetText(ReadyVersionKey, GameListDownload.Version);
        Changed?.Invoke();
    }
}
