using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The games of the downloaded list whose pictures are all here, so that they can be shown: those for kids as soon as
/// they have icons, the others as soon as all games have icons and banners.
/// </summary>
internal sealed class ReadyGames(OtherGameDownloads downloads)
{
    /// <summary>Settings key: 1 once all icons of games for kids are here.</summary>
    internal const string KidsIconsKey = "KidsIconDownloade";

    /// <summary>Settings key: the version of the latest list of which games could be shown.</summary>
    private const string ReadyVersionKey = "SpotAdDataUpdateDate";

    /// <summary>Settings key: 1 once <see cref="ClearOldVersion"/> has done its work.</summary>
    private const string ResetKey = "SpotAdDataReset";

    /// <summary>More games are ready.</summary>
    internal event Action? Changed;

    internal List<OtherGame> ForEverybody { get; } = [];

    internal List<OtherGame> ForKids { get; } = [];

    /// <summary>All icons and banners of the listed games are here.</summary>
    internal bool HasAllPictures { get; private set; }

    /// <summary>One more picture is here.</summary>
    internal void Update(DownloadedGameList list)
    {
        AddKidsGamesOnceReady(list.ForKids);
        AddOtherGamesOnceReady(list);
    }

    private void AddKidsGamesOnceReady(List<OtherGame> games)
    {
        // The list comes once in a run of the game.
        var isAdded = ForKids.Count > 0;
        if (isAdded || games.Count == 0 || !downloads.Icons.AreReady(games))
            return;
        ForKids.AddRange(games);
        Settings.SetInt(KidsIconsKey, 1);
        NotifyChanged();
    }

    private void AddOtherGamesOnceReady(DownloadedGameList list)
    {
        List<OtherGame> all = [.. list.ForEverybody, .. list.ForKids];
        if (HasAllPictures || all.Count == 0)
            return;
        if (!downloads.Icons.AreReady(all) || !downloads.Banners.AreReady(all))
            return;
        ForEverybody.AddRange(list.ForEverybody);
        HasAllPictures = true;
        NotifyChanged();
        // Saving them when the player leaves would come too late if the program is ended from outside.
        downloads.Dates.Save();
    }

    private void NotifyChanged()
    {
        Settings.SetText(ReadyVersionKey, GameListDownload.Version);
        Changed?.Invoke();
    }

    /// <summary>
    /// Once on each device: forgets what is stored under <see cref="ReadyVersionKey"/>. Older versions of this game
    /// have noted something there that no longer holds.
    /// </summary>
    internal static void ClearOldVersion()
    {
        if (Settings.GetInt(ResetKey) == 1)
            return;
        Settings.Delete(ReadyVersionKey);
        Settings.SetInt(ResetKey, 1);
    }
}
