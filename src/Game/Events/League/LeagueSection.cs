namespace Pelloria.Game;

/// <summary>
/// A part of the developer panel: moves the player to another league, wins points without a level, and opens windows of
/// the leagues.
/// </summary>
public sealed class LeagueSection : DeveloperSection
{
    /// <summary>Points that a tap wins.</summary>
    private const int Points = 20;

    private static readonly string[] Windows =
    [
        // Of the leagues.
        "League_Intro", "League_Entry_Blast", "League_Entry_Star", "League_Over_Blast", "League_EntryRewards",
        "League_Winner_Rewards", "League_Upgrade", "LeagueUnlockNotification",
        // Of their two tournaments, from the beginning to the prize.
        "TournamentStartScreen", "StarTournamentStartScreen", "StarTournamentSetName", "Tournament", "StarTournament-1",
        "TournamentClosedScreen", "StarTournamentClosedScreen", "TournamentRescueScreen", "StarTournamentRescueScreen",
        "Tournament_winner", "StarTournament_winner", "StarTournamentRankingScreen", "StarTournamentRanking",
    ];

    public override string Title => "Leagues";

    public override int SortOrder => 8;

    private static LeagueManager Leagues => LeagueManager.Instance;

    public override bool IsReady => UserProfile.Instance != null;

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine($"{Leagues.League} league", "next", MoveToNextLeague);
        yield return new DeveloperLine(DescribeTournament(), "look for one", EventSearch.SearchAll);
        yield return new DeveloperLine($"{Points} points", "win", Win);
        if (LeagueTournaments.Current is { } running)
        {
            yield return new DeveloperLine("Who shares the slot", "ask", running.FetchPlayers);
            foreach (var (player, rank) in Standings.WithRanks(running.Players).Take(Standings.LastPrizeRank))
                yield return new DeveloperLine($"   {rank}  {player.Name}  {player.Score}");
        }

        foreach (var opener in Openers(Windows))
            yield return opener;
    }

    /// <summary>From the highest league it goes on with the lowest.</summary>
    private static void MoveToNextLeague() =>
        Leagues.PlayerLeague.MoveTo(Leagues.League == LeagueType.Ruby ? LeagueType.Bronze : Leagues.League + 1);

    private static string DescribeTournament()
    {
        if (LeagueTournaments.Current is not { } running)
            return "No tournament";
        var kind = LeagueTournaments.CurrentKind;
        if (Leagues.Entry.IsOpen)
            return $"{kind}: {Leagues.Entry.Points.Total} of {Leagues.Rules.MinimumEntryScore} points to get in";

        var end = running.IsOver ? ", over" : "";
        return $"{kind} {running.TournamentId}: {running.PlayerScore} points, place {running.PlayerRank}{end}";
    }

    /// <summary>Before the player has a place, points help to get one; then they count in the tournament.</summary>
    private static void Win()
    {
        Leagues.Entry.Points.Add(Points);
        LeagueTournaments.Current?.AddScore(Points);
    }
}
