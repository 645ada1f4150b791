using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>What a player's points bring: a place in a tournament, a prize at its end, and another league.</summary>
public sealed class LeagueTests : LeagueTournamentTest
{
    /// <summary>The event whose five levels are played in a row, apart from the map.</summary>
    private const string FiveLevels = nameof(TimedEventKind.Level_5);

    /// <summary>Stores the points of the five levels, which count once all five are won.</summary>
    private const string PointsOfFiveLevelsKey = "BlastTournamentScore";

    /// <summary>Stores the tournament for blasts in which the player has a place.</summary>
    private const string TournamentKey = "TournamentId";

    private static LeagueType StoredLeague => (LeagueType)Settings.GetInt("CurrentLeagueStatus");

    /// <summary>Coins among the prizes of the player's place.</summary>
    private static int CoinPrize => Blasts.Prizes.Single(one => one.Kind == GameRewardType.Coin).Amount;

    [Fact]
    public void Enough_points_bring_a_place_among_rivals_who_go_on_winning()
    {
        Begin(Monday);
        Assert.Equal((Phase.Entry, 0), State);

        // One point is missing, also after a restart. The next win brings the place.
        var minimum = League.Rules.MinimumEntryScore;
        Win(minimum - 1);
        StartAgain();
        Assert.Equal((Phase.Entry, 0), State);
        Assert.Equal(minimum - 1, League.Entry.Points.Total);
        Win(5);
        Assert.Equal((Phase.Running, minimum + 4), State);
        Assert.Equal(GiftIsDue, Settings.GetInt(LeagueEntryGift.Key));
        Assert.Equal(PlayerCount, Blasts.Players.Count);

        // Others gain while the player is away, and what was won counts from the moment of the win.
        var rivalsBefore = ScoreOfRivals();
        Blasts.AddScore(EnoughToLead);
        StartAgain(30 * Hour);
        Assert.Equal((Phase.Running, minimum + 4 + EnoughToLead), State);
        Assert.Equal(1, Blasts.PlayerRank);
        Assert.True(ScoreOfRivals() > rivalsBefore);
        Assert.Equal(Blasts.PlayerScore, PlaceIn(Blasts.TournamentId).Number("Score"));

        static int ScoreOfRivals() => Blasts.Players.Where(one => !one.IsMe).Sum(one => one.Score);
    }

    [Fact]
    public void The_first_player_gets_the_prize_and_rises_once()
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        StartAgain(AfterTheEnd);
        Assert.True(Blasts.HasWonPrize);
        Assert.Equal(1, Settings.GetInt(StoredLeagueResult.RankKey));
        Assert.Equal(LeagueChange.Rises, StoredLeagueResult.Change);

        // The player is impatient, and claims the prize twice.
        var coins = Wallet.Balance;
        var prize = CoinPrize;
        Blasts.ClaimPrize(null);
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal(0, Blasts.TournamentId);
        Assert.Equal(coins + prize, Wallet.Balance);
        Assert.Equal(LeagueType.Gold, StoredLeague);

        // The news comes after the next start, and the league moves once.
        StartAgain();
        Assert.True(Settings.Has(StoredLeagueResult.UnannouncedKey) && Settings.GetInt(LeagueChangeNews.DueKey) == 1);
        LeagueResult.Apply();
        LeagueResult.Apply();
        Assert.Equal(LeagueType.Gold, League.League);
        Assert.False(Settings.Has(StoredLeagueResult.UnannouncedKey));

        // The next tournament is open.
        LookForEvents();
        Assert.Equal((Phase.Entry, 0), State);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    /// <summary>The cloud has heard of the claim, and the game is closed before the answer comes.</summary>
    [Fact]
    public void A_claim_without_an_answer_is_paid_once_when_the_game_looks_for_events()
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        StartAgain(AfterTheEnd);
        var (coins, prize, tournament) = (Wallet.Balance, CoinPrize, Blasts.TournamentId);
        Blasts.ClaimPrize(null);
        SpinWait.SpinUntil(() => PlaceIn(tournament).Number("isClaim") == 1, 2000);
        Settings.Save();
        Restart();
        Assert.Equal(coins, Wallet.Balance);

        LookForEvents();
        Assert.Equal(coins + prize, Wallet.Balance);
        AssertIsPaidOnce(coins + prize);
    }

    [Fact]
    public void A_claim_that_never_arrived_is_made_again_and_paid_once()
    {
        Join();
        Blasts.AddScore(EnoughToLead);
        StartAgain(AfterTheEnd);
        var (coins, prize) = (Wallet.Balance, CoinPrize);
        Online.Switches.FailuresLeft = 99;
        Blasts.ClaimPrize(null);
        Settings.Save();
        Restart();
        LookForEvents();
        Assert.Equal(coins, Wallet.Balance);

        Blasts.ClaimPrize(null);
        AssertIsPaidOnce(coins + prize);
    }

    /// <param name="frames">How many pass between one more request for the place and the moment when the player sees
    /// the end.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_ends_low_falls_hears_of_it_and_gets_no_prize(int frames)
    {
        Join();
        StartAgain(AfterTheEnd);
        Assert.True(Blasts.HasEndedWithoutPrize);
        Assert.False(Blasts.HasWonPrize);
        Assert.Equal(LeagueChange.Falls, StoredLeagueResult.Change);

        Blasts.JoinOrResume();
        for (var i = 0; i < frames; i++)
            Stage.Step();
        Blasts.EndWithoutPrize();
        Stage.Run(1);
        Assert.Equal(LeagueChange.Falls, StoredLeagueResult.Change);
        Assert.Equal(0, Settings.GetInt(TournamentKey));

        StartAgain();
        LeagueResult.Apply();
        Assert.Equal(LeagueType.Bronze, League.League);
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
    }

    [Fact]
    public void The_tournament_for_stars_counts_stars_and_the_moves_left()
    {
        Begin(Thursday, LeagueType.Ruby);

        // Every three moves that are left bring a point, but no more than five.
        const int firstWin = 3 * StarCredits.PointsOfStar + 5,
            secondWin = 2 * StarCredits.PointsOfStar + 7 / 3;
        Win(points: 999, stars: 3, movesLeft: 20);
        var stars = StarTournamentController.Instance;
        Assert.True(stars.IsRunning);
        Assert.Equal(firstWin, stars.PlayerScore);
        Assert.Equal(0, Settings.GetInt(StarTournamentController.HelpKey));
        Assert.Equal(0, Settings.GetInt(TournamentKey));
        Win(points: 0, stars: 2, movesLeft: 7);
        Assert.Equal(firstWin + secondWin, stars.PlayerScore);
    }

    /// <summary>There is nothing above Ruby.</summary>
    [Fact]
    public void The_first_player_of_the_last_league_stays_there()
    {
        Begin(Thursday, LeagueType.Ruby);
        Win(points: 0, stars: 3, movesLeft: 20);
        var stars = StarTournamentController.Instance;
        stars.AddScore(EnoughToLead);
        Time.Advance(AfterTheEnd);
        Stage.Run(2);
        Assert.Equal(1, stars.PlayerRank);
        Assert.Equal((int)LeagueTournamentType.Star, Settings.GetInt(LeagueTournaments.KindKey));

        stars.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal(1, stars.PlayerRank);
        Assert.Equal(LeagueType.Ruby, StoredLeague);
        Assert.Equal(LeagueChange.Stays, StoredLeagueResult.Change);
    }

    [Fact]
    public void Points_of_the_five_levels_are_handed_over_once()
    {
        const int later = 12;
        Begin(Monday);
        Win(EnoughToGetIn, eventName: FiveLevels);
        Win(later, eventName: FiveLevels);
        Assert.Equal((Phase.Running, EnoughToGetIn), State);
        Assert.Equal(EnoughToGetIn + later, Settings.GetInt(PointsOfFiveLevelsKey));

        // All five are won.
        LevelTournamentManager.Instance.MakeCurrent(
            new LevelTournament { Kind = TimedEventKind.Level_5 },
            TimeSpan.FromHours(1)
        );
        LeagueBank.PayOut();
        LeagueBank.PayOut();
        Assert.Equal((Phase.Running, EnoughToGetIn + later), State);
        Assert.False(Settings.Has(PointsOfFiveLevelsKey));
    }

    /// <summary>
    /// Of the five levels the first is won and the second given up, again and again. Without a network the player still
    /// has no place.
    /// </summary>
    [Fact]
    public void Points_of_lost_levels_bring_a_place_and_no_more()
    {
        Begin(Monday);
        Online.Switches.IsOffline = true;
        Win(7);
        for (var round = 0; round < 12; round++)
        {
            Win(18, eventName: FiveLevels);
            LevelTournamentProgress.LoseFiveLevels();
        }

        // Nobody loses points that help to get in, only those beyond the minimum.
        Assert.Equal(League.Rules.MinimumEntryScore, League.Entry.Points.Total);
        Win(5);
        Assert.Equal(League.Rules.MinimumEntryScore + 5, League.Entry.Points.Total);

        Online.Switches.IsOffline = false;
        StartAgain();
        Assert.Equal((Phase.Running, League.Rules.MinimumEntryScore + 5), State);
    }

    private void AssertIsPaidOnce(int coins)
    {
        StartAgain();
        StartAgain();
        Assert.Equal(coins, Wallet.Balance);
        Assert.Equal(1, Settings.GetInt(LeagueChangeNews.DueKey));
    }

    /// <summary>The player's place, as the cloud knows it.</summary>
    private static Row PlaceIn(int tournament) =>
        Load(
            "PL_Tournamentslot",
            new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = $"{tournament}" }
        )!;
}
