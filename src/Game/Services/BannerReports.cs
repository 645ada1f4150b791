using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts for the makers how often players click on banners of their other games, and tells who has then installed one.
/// Only for players who allow analytics.
/// </summary>
internal static class BannerReports
{
    private const string Table = "PL_CrossplatformBannerData";

    /// <summary>Columns that count the clicks on each of a game's banners.</summary>
    private static readonly string[] BannerCounters = ["Banner1", "Banner2", "Banner3", "Banner4"];

    /// <summary>Columns that count the clicks on the banners in each place.</summary>
    private static readonly (string Place, string Counter)[] PlaceCounters =
    [
        ("EpisodeBanner", "EpisodeClick"),
        ("LevelComplete", "LevelCompleteClick"),
        ("LifeScreen", "LifeScreen"),
    ];

    /// <summary>Counts a click on a banner of another game. The player has one row for each game.</summary>
    /// <param name="gameTitle">The game's code.</param>
    /// <param name="bannerId">Which of its banners, from 1.</param>
    /// <param name="clickedFrom">Where the banner stood.</param>
    /// <param name="opensStore">The player went on to the game's page in the store.</param>
    internal static void ReportClick(string gameTitle, int bannerId, string clickedFrom, bool opensStore)
    {
        if (!AnalyticsReport.IsAllowed)
            return;
        if (CloudAccess.WaitsForSession(() => ReportClick(gameTitle, bannerId, clickedFrom, opensStore)))
            return;
        var counters = CountersOf(bannerId, clickedFrom);
        var latest = new Row
        {
            ["ClickDownload"] = opensStore ? 1 : 0,
            ["IsPaying"] = ShopCounts.Purchases > 0 ? 1 : 0,
            // Also for players who are not logged in: all editions write the column so.
            ["FacebookLogin"] = 1,
        };

        var firstRow = new Row(latest.Concat(CloudRow.KeyOfPlayer)) { ["GameTitle"] = gameTitle };
        foreach (var counter in counters)
            firstRow[counter] = 1;
        SharedCounters.AddZeros(
            firstRow,
            [.. BannerCounters, .. PlaceCounters.Select(one => one.Counter), "DownloadStatus"]
        );

        Change[] changes =
        [
            .. counters.Select(counter => Change.Add(counter)),
            .. latest.Select(one => Change.Set(one.Key, one.Value)),
        ];
        SharedCounters.CountOrMake(Table, firstRow, changes);
    }

    private static List<string> CountersOf(int bannerId, string place)
    {
        List<string> counters = [];
        if (bannerId >= 1 && bannerId <= BannerCounters.Length)
            counters.Add(BannerCounters[bannerId - 1]);
        if (PlaceCounters.FirstOrDefault(one => one.Place == place).Counter is { } counter)
            counters.Add(counter);
        return counters;
    }

    /// <summary>Tells that the player has installed the game behind a banner that they had clicked.</summary>
    internal static void ReportInstall(string gameTitle)
    {
        // The setting is 1 from the click on.
        const int isReported = 2;
        if (!AnalyticsReport.IsAllowed)
            return;
        if (CloudAccess.WaitsForSession(() => ReportInstall(gameTitle)))
            return;
        var row = new Row(CloudRow.KeyOfPlayer) { ["GameTitle"] = gameTitle };
        CloudRow.Update(Table, row, [Change.Set("DownloadStatus", 1)], () =>
            Settings.SetInt(InstalledGames.ClickedKey(gameTitle), isReported)
        );
    }
}
