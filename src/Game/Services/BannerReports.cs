using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts for the makers how often players click on banners of their other games, and tells who has then installed one.
/// Each player has a row for each game. Only for players who allow analytics.
/// </summary>
internal static class BannerReports
{
    private const string Table = "PL_CrossplatformBannerData",
        GameColumn = "GameTitle",
        InstalledColumn = "DownloadStatus";

    /// <summary>Columns that count the clicks on each of a game's banners.</summary>
    private static readonly string[] BannerCounters = ["Banner1", "Banner2", "Banner3", "Banner4"];

    /// <summary>Columns that count the clicks in each place where banners stand.</summary>
    private static readonly Dictionary<string, string> PlaceCounters = new()
    {
        ["EpisodeBanner"] = "EpisodeClick",
        ["LevelComplete"] = "LevelCompleteClick",
        ["LifeScreen"] = "LifeScreen",
    };

    /// <summary>For other editions: the player has clicked on a banner of another game.</summary>
    /// <param name="gameTitle">The game's code.</param>
    /// <param name="bannerId">Which of its banners, from 1.</param>
    /// <param name="clickedFrom">Where the banner stood.</param>
    /// <param name="opensStore">The player went on to the game's page in the store.</param>
    internal static void ReportClick(string gameTitle, int bannerId, string clickedFrom, bool opensStore)
    {
        if (!AnalyticsReport.IsAllowed)
            return;
        if (CloudAccess.DeferUntilSessionOpens(() => ReportClick(gameTitle, bannerId, clickedFrom, opensStore)))
            return;
        Change[] changes =
        [
            .. CountersOf(bannerId, clickedFrom).Select(counter => Change.AddOrCreate(counter)),
            Change.Set("ClickDownload", opensStore ? 1 : 0),
            Change.Set("IsPaying", ShopCounts.Purchases > 0 ? 1 : 0),
            // Also for players who are not logged in: all editions of the game write the column so.
            Change.Set("FacebookLogin", 1),
        ];
        SharedCounters.IncrementOrCreate(Table, MakeFirstRow(gameTitle, changes), changes);
    }

    private static IEnumerable<string> CountersOf(int bannerId, string place)
    {
        if (bannerId >= 1 && bannerId <= BannerCounters.Length)
            yield return BannerCounters[bannerId - 1];
        if (PlaceCounters.TryGetValue(place, out var counter))
            yield return counter;
    }

    /// <summary>The row of a player who clicks for the first time: what the click doesn't change is 0.</summary>
    private static Row MakeFirstRow(string gameTitle, Change[] changes)
    {
        var row = RowOf(gameTitle);
        foreach (var change in changes)
            row[change.Name] = change.Value;
        return SharedCounters.AddZeros(row, [.. BannerCounters, .. PlaceCounters.Values, InstalledColumn]);
    }

    /// <summary>
    /// Tells that the player has installed the game behind a banner that they had clicked. At present nothing notes
    /// such clicks.
    /// </summary>
    internal static void ReportInstall(string gameTitle)
    {
        if (!AnalyticsReport.IsAllowed)
            return;
        if (CloudAccess.DeferUntilSessionOpens(() => ReportInstall(gameTitle)))
            return;
        CloudRow.Update(Table, RowOf(gameTitle), [Change.Set(InstalledColumn, 1)], () =>
            Settings.SetInt(InstalledGames.ClickedKey(gameTitle), InstalledGames.InstallReported)
        );
    }

    private static Row RowOf(string gameTitle) => new(CloudRow.KeyOfPlayer) { [GameColumn] = gameTitle };
}
