/*
 * Moves the device clock to chosen moments around the tournaments and checks the phase and score
 * in State after each move. A tournament is first open for entry; enough points won there turn it
 * into a running one, and its end brings a result and perhaps a prize. Setting the clock alone is
 * not enough: the tests then run the stage, look for events or start again, so that the game takes
 * notice. The order of these calls is part of each case.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// When tournaments of the leagues let the player in and end: in a year of the plan, and with a clock that is moved.
/// </summary>
public sealed class LeagueClockTests : LeagueTournamentTest
{
    [Fact]
    public void Both_tournaments_come_all_year_and_each_lets_the_player_in()
    {
        // The plan has to be in place before the game begins, as the loop goes from one of its
        // events to the next.
        PlanAsInGame();
        Begin(Monday);
        HashSet<LeagueTournamentType> kinds = [];
        while (Time.UtcNow < Monday.AddYears(1))
        {
            var kind = LeagueTournaments.ParseKind(GoToNextEvent(TournamentTables.Leagues).Text("TournamentName"));
            kinds.Add(kind);
            AssertOpens(kind);
            var points = League.Rules.MinimumEntryScore;
            // Points for stars come in whole steps, so the minimum has to be a multiple of one
            // star's points. If a star brought 5, a minimum of 20 would take four stars, but 22
            // could not be met exactly. Blasts are exempt.
            Assert.True(
                kind != LeagueTournamentType.Star || points % StarCredits.PointsOfStar == 0,
                $"season/star.json lets players in with {points} points, which no number of stars brings"
            );
        }

        // A set has no order of its own, so the kinds found are sorted before they are compared
        // one by one.
        Assert.Equal(LeagueTournaments.Kinds, kinds.Order());

        void AssertOpens(LeagueTournamentType kind)
        {
            Stage.Run(1.1f);
            LookForEvents();
            Assert.Equal(kind, LeagueTournaments.CurrentKind);
            Assert.True(League.Entry.IsOpen);
            foreach (var league in Enum.GetValues<LeagueType>())
            {
                // Each league needs its own entry in both texts, such as one that starts with
                // "Ruby_".
                Assert.Contains($"{league}_", LeagueSearch.Announced.PromotionPercents);
                Assert.Contains($"{league}_", LeagueSearch.Announced.DemotionPercents);
            }
        }
    }

    [Fact]
    public void Too_late_for_the_entry_nothing_counts_and_the_next_tournament_comes()
    {
        // The 5 points are won in time and must stay at 5: the later win, though large enough to
        // get in, comes when half an hour of the closing period has passed. State shows 0 because
        // its score does not include points for the entry.
        Begin(Monday);
        const int won = 5;
        Win(won);

        // Nobody gets in any more.
        Time.SetDeviceTime(EndOfBlasts - EventTime.MinTimeLeft + TimeSpan.FromMinutes(30));
        Win(EnoughToGetIn);
        Assert.Equal((Phase.Entry, 0), State);
        Assert.True(League.EntryNews.IsMissedDue);
        const string storedPoints = "League_EntryScore";
        Assert.Equal(won, Settings.GetInt(storedPoints));

        Time.SetDeviceTime(Thursday);
        LookForEvents();
        Assert.Equal(LeagueTournamentType.Star, LeagueTournaments.CurrentKind);
        // The 5 points belonged to the missed tournament and must not help the player into the
        // next one.
        Assert.Equal(0, League.Entry.Points.Total);
    }

    [Fact]
    public void A_clock_set_forward_and_back_pays_nothing_twice_and_loses_nothing()
    {
        Join();
        Blasts.AddScore(EnoughToLead);

        // To the end: the result is there. Back: the tournament goes on.
        Time.SetDeviceTime(EndOfBlasts.AddDays(1));
        Stage.Run(2);
        Assert.True(Blasts.HasWonPrize);
        Time.SetDeviceTime(Monday.AddHours(2));
        StartAgain();
        // The points that brought the player in count towards the score as well, hence the sum.
        Assert.Equal((Phase.Running, EnoughToGetIn + EnoughToLead), State);

        // Beyond the month for which events are kept: the prize is there all the same.
        Time.SetDeviceTime(Monday.AddDays(80));
        StartAgain();
        Assert.True(Blasts.HasWonPrize);
        var coins = Wallet.Balance;
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        Assert.True(Wallet.Balance > coins);
        // The balance is read again after the payment, so the check further down would notice a
        // second one.
        coins = Wallet.Balance;
        LeagueResult.Apply();

        // It does not begin again, and the next one comes at its time.
        Time.SetDeviceTime(Monday.AddHours(3));
        StartAgain();
        Assert.Equal((Phase.None, 0), State);
        Assert.Equal(coins, Wallet.Balance);
        Time.SetDeviceTime(Thursday);
        StartAgain();
        Assert.Equal((Phase.Entry, 0), State);
    }

    [Theory]
    [InlineData(80)]
    [InlineData(-80)]
    public void A_clock_moved_while_the_player_gets_in_keeps_no_tournament_away(int days)
    {
        // Either direction must leave the entry open once the clock is right again. The full
        // minimum is won afterwards, so the test does not depend on whether the first 12 points
        // are still there.
        const int tooFewToGetIn = 12;
        Begin(Monday);
        Win(tooFewToGetIn);
        Time.SetDeviceTime(Monday.AddDays(days));
        Stage.Run(2);
        StartAgain();

        Time.SetDeviceTime(Monday.AddHours(1));
        Stage.Run(2);
        StartAgain();
        Assert.Equal((Phase.Entry, 0), State);

        Win(League.Rules.MinimumEntryScore);
        Assert.Equal(Phase.Running, State.Phase);
        Assert.Equal(GiftIsDue, Settings.GetInt(LeagueEntryGift.Key));
    }

    [Fact]
    public void A_place_taken_in_the_future_waits_for_its_time()
    {
        // The two scores differ so that the final check can tell which place has come back.
        const int wonThere = 40,
            wonToday = 50;
        // Ten whole weeks later, so it is the same day of the week and the same point in a weekly
        // plan.
        var future = Monday.AddDays(70);
        Begin(future);
        Win(wonThere);
        Assert.Equal((Phase.Running, wonThere), State);

        // Today there is another tournament to get into.
        Time.SetDeviceTime(Monday);
        Stage.Run(2);
        Assert.Equal((Phase.None, 0), State);
        LookForEvents();
        Assert.Equal((Phase.Entry, 0), State);
        Win(wonToday);
        Assert.Equal((Phase.Running, wonToday), State);

        // Today's tournament is reset before the clock moves on, so the 40 points at the end can
        // only belong to the place taken in the future.
        Blasts.ResetTournament();
        Time.SetDeviceTime(future);
        StartAgain();
        Assert.Equal((Phase.Running, wonThere), State);
    }
}
