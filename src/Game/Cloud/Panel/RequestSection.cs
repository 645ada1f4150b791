/*
 * Builds buttons that call the game's own cloud code directly, grouped into events, level files
 * and reports, and followed by the lines of CloudFileLines. The buttons made here send nothing
 * until they are tapped, since the calls stand in their actions. The league prize and the version
 * of the level files are read from the settings whenever the lines are enumerated, so they show
 * what is stored at that moment.
 */
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes requests to the cloud at once: some that the game makes by itself, some that nothing in it makes now, and some
/// for those who run the cloud. With a real cloud its reports count like those of players.
/// </summary>
public sealed class RequestSection : DeveloperSection
{
    private readonly CloudFileLines files;

    /// <summary>
    /// Set here and not at the field, as an initializer cannot refer to the instance's
    /// NotifyChanged.
    /// </summary>
    public RequestSection() => files = new CloudFileLines(NotifyChanged);

    public override string Title => "Requests";

    public override int SortOrder => 6;

    public override IEnumerable<DeveloperLine> Lines() =>
        [.. EventLines(), .. LevelLines(), .. ReportLines(), .. files.Lines()];

    private static IEnumerable<DeveloperLine> EventLines()
    {
        yield return new DeveloperLine("Look for events that run", "look", EventSearch.SearchAll);
        yield return new DeveloperLine("Count a finished row of wins", "count", TrophyTournamentSearch.CountWinner);
        // The player's league is read when the button is tapped, not when the line is made.
        yield return new DeveloperLine("What the third place in the league wins", "ask", () =>
            LeaguePrizes.Fetch(LeagueTournamentType.Blast, rank: 3, LeagueManager.Instance.League)
        );
        // This comes from the settings and not from an answer: as long as nothing is stored under
        // the key, the line says "not asked yet".
        var prize = Settings.GetText(LeagueTournaments.PrizeKey(LeagueTournamentType.Blast), "not asked yet");
        yield return new DeveloperLine($"   {prize}");
        yield return new DeveloperLine("Take an old reward out of all rows for stars", "clean", OldRewardRemoval.Start);
    }

    private static IEnumerable<DeveloperLine> LevelLines()
    {
        var version = Settings.GetInt(LevelFixes.KnownVersionKey);
        yield return new DeveloperLine(
            $"Level files of version {version}, {LevelFixes.Pending.Count} still to come",
            "look",
            LevelFixes.CheckForUpdates
        );
        yield return new DeveloperLine("Look for new episodes", "look", NewEpisodes.Check);
    }

    private static IEnumerable<DeveloperLine> ReportLines()
    {
        yield return new DeveloperLine("Make the row that counts clips", "make", ClipCounts.EnsureRow);
        yield return new DeveloperLine("Click a banner of another game", "click", () =>
            BannerReports.ReportClick(gameTitle: "PL2", bannerId: 1, clickedFrom: "LifeScreen", opensStore: true)
        );
        yield return new DeveloperLine("Let a picture for a request to a friend be drawn", "ask", () =>
            FriendRequestPicture.Make(FriendRequestKind.Life, friendId: "201")
        );
        yield return new DeveloperLine("Report the advertisement that brought the player", "report", () =>
            CampaignUpload.SendToCloud(new CampaignRow { Ref = "test" })
        );
        // SendToWebServer gives back a routine, so it has to be handed to StartRoutine, unlike the
        // plain call above.
        yield return new DeveloperLine("   to the makers' web server", "report", () =>
            ScreenStack.Instance.StartRoutine(CampaignUpload.SendToWebServer(new CampaignRow { Ref = "test" }))
        );
    }
}
