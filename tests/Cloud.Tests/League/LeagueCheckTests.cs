using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The game looks into the cloud for tournaments of the leagues, and for their rewards.</summary>
public sealed class LeagueCheckTests : PublishedEventTest
{
    /// <summary>
    /// Store the points that the player has won for getting in, and 1 if the last prize has been taken.
    /// </summary>
    private const string EntryPointsKey = "League_EntryScore",
        PrizeTakenKey = "IsLeagueRewardClaimed";

    /// <param name="level">The player's. Negative ones are counted from the last level of the game.</param>
    [Theory]
    [InlineData("Blast", 60)]
    [InlineData("Blast", -LeagueAdmission.LevelsForBlasts)]
    [InlineData("Star", 1 - LeagueAdmission.LevelsForBlasts)]
    public void A_tournament_with_free_places_lets_the_player_in(string kind, int level)
    {
        LookForLeague(League(kind), LongEnough, level);
        Assert.True(LeagueManager.Instance.Entry.IsOpen);
        Assert.Equal(kind, LeagueTournaments.CurrentKind.ToString());
        Assert.Equal(LeagueId, ChosenLeagueTournament.Id);
        Assert.True(Settings.Has(EntryPointsKey));
        Assert.Equal(0, Settings.GetInt(PrizeTakenKey));
    }

    /// <param name="isTooLate">The last hours have begun, in which nobody gets in.</param>
    /// <param name="players">Who have one of the nine places already.</param>
    [Theory]
    // Points for blasts are won in new levels only: somebody so near the last one could not win enough.
    [InlineData("Blast", false, 1 - LeagueAdmission.LevelsForBlasts, 3)]
    [InlineData("Star", true, 60, 3)]
    [InlineData("Star", false, 60, 9)]
    // The game knows no such kind.
    [InlineData("Other", false, 60, 3)]
    public void Without_a_tournament_for_the_player_the_points_for_getting_in_are_forgotten(
        string kind,
        bool isTooLate,
        int level,
        int players
    )
    {
        LookForLeague(League(kind, players), isTooLate ? EventTime.MinTimeLeft.TotalHours : LongEnough, level);
        Assert.False(LeagueManager.Instance.Entry.IsOpen);
        Assert.Equal("None", LeagueTournaments.CurrentKind.ToString());
        Assert.Equal(0, ChosenLeagueTournament.Id);
        Assert.False(Settings.Has(EntryPointsKey));
        Assert.Equal(1, Settings.GetInt(PrizeTakenKey));
    }

    [Fact]
    public void A_player_with_a_place_goes_on_with_it()
    {
        const int slot = 2,
            points = 31;
        Start();
        Publish(Leagues, LongEnough, League("Star"));
        // The player was told of the tournament before this one.
        Settings.SetText("League_StarTournamentID", $"{LeagueId - 1}");
        LearnId();
        var place = new Row
        {
            ["Unique_Id"] = UserProfile.PlayerId,
            ["Tournament_Id"] = $"{LeagueId}",
            ["TournamentName"] = "Star",
            ["EndTime"] = WorldTime.Write(Time.UtcNow.AddHours(LongEnough)),
            ["SlotNo"] = slot,
            ["Score"] = points,
            ["SlotTime"] = "2x",
            ["League"] = "Gold",
        };
        Put("PL_Tournamentslot", place);
        LookForEvents();
        Assert.Equal(LeagueId, Settings.GetInt("StarTournamentId"));
        Assert.Equal(slot, Settings.GetInt("StarTournamentSlotId"));
        Assert.Equal(points, StarTournamentController.Instance.PlayerScore);
        Assert.Equal(20, LeagueManager.Instance.Rules.MinimumEntryScore);

        // From now on the stored place is resumed, although the cloud has no row any more.
        Publish(Leagues, LongEnough);
        LookForEvents();
        Assert.Equal(LeagueTournamentType.Star, ChosenLeagueTournament.Kind);
        Assert.Equal(LeagueId, ChosenLeagueTournament.Id);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    [Fact]
    public void Every_place_in_every_league_has_a_reward_that_can_be_read()
    {
        Start();
        foreach (var league in Enum.GetValues<LeagueType>())
            for (var rank = 1; rank <= Standings.LastPrizeRank; rank++)
            {
                LeaguePrizes.Fetch(LeagueTournamentType.Blast, rank, league);
                LeaguePrizes.Fetch(LeagueTournamentType.Star, rank, league);
                Stage.Run(0.1f);
                foreach (var key in (string[])["League_Blast_Rewards", "League_Star_Rewards"])
                {
                    var text = Settings.GetText(key);
                    var kinds = RewardTexts.Read(text).DistinctBy(reward => reward.Kind);
                    var isReadable = text.Split(',').Length == kinds.Count();
                    Assert.True(isReadable, $"{key}: {league}, place {rank} has the prize \"{text}\"");
                    Settings.Delete(key);
                }
            }

        LeaguePrizes.Fetch(LeagueTournamentType.Blast, Standings.LastPrizeRank + 1, LeagueType.Ruby);
        Stage.Run(0.1f);
        Assert.False(BlastTournamentController.Instance.HasWonPrize || Settings.Has("League_Blast_Rewards"));
    }

    [Fact]
    public void An_old_reward_is_taken_out_of_the_rows_for_stars()
    {
        Start();
        Empty("PL_StarLeagueRewards");
        foreach (var (rank, rewards) in new[] { (1, "Coin_100,PlusPower_2,Bomb_1"), (2, "PlusPower_1"), (3, "Coin_5") })
            Put(
                "PL_StarLeagueRewards",
                new Row
                {
                    ["LeagueType"] = "Gold",
                    ["Rank"] = rank,
                    ["Rewards"] = rewards,
                }
            );
        OldRewardRemoval.Start();
        Stage.Run(4);
        // The second place keeps the old reward: it would have none without it.
        Assert.Equal(
            ["Coin_100,Bomb_1", "PlusPower_1", "Coin_5"],
            Rows("PL_StarLeagueRewards").OrderBy(row => row.Number("Rank")).Select(row => row.Text("Rewards"))
        );
    }

    /// <summary>
    /// The player has won points for getting in, and looks for tournaments. The one for later versions does not count.
    /// </summary>
    private void LookForLeague(Row tournament, double hoursLeft, int level)
    {
        Start();
        Settings.SetInt(LeaguesClearedUpKey, 1);
        Settings.SetInt(PrizeTakenKey, 1);
        Settings.SetText(EntryPointsKey, "some points");
        var forLaterVersions = new Row(League("Star"))
        {
            ["Id"] = $"{LeagueId + 1}",
            ["GoogleExcludeVersions"] = BuildInfo.Version,
        };
        Publish(Leagues, hoursLeft, tournament, forLaterVersions);
        LookForEvents(LastEpisode.LevelAt(level));
    }
}
