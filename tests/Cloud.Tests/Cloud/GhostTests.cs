/*
 * Plays a tournament through the one GhostTournamentController and compares what it reports with
 * the rows in the cloud tables. Most tests begin with Join, which sets the clock, starts the game,
 * learns the id and lets the gateway look for a tournament. After that Win brings in sweets,
 * Stage.Run lets the game work, and State, Tournament and Place read the outcome. The controller
 * and the tables are shared by all these helpers, so the order of the steps matters: a score has
 * to be given time to reach the cloud before its row is read.
 */
using System.Reflection;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The tournament of ghosts, in the world as it comes with the game.</summary>
public sealed class GhostTests : CloudTest
{
    private const string Table = "PL_Seasontournaments",
        Slots = "PL_SeasontournamentSlots";

    private const int Hour = 3600;

    /// <summary>It begins on Wednesdays.</summary>
    private static readonly DateTime Wednesday = new(2027, 3, 3, 9, 0, 0, DateTimeKind.Utc);

    private static GhostTournamentController Sweets => GhostTournamentController.Instance;

    /// <summary>
    /// Looked up anew at each use by the controller's present id. Single throws if there is no such
    /// row, or more than one.
    /// </summary>
    private static Row Tournament => Rows(Table).Single(row => row.Text("Tournament_Id") == Id);

    private static string Id => Sweets.TournamentId.ToString();

    private static Row Place(string id) =>
        Load(Slots, new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = id })!;

    /// <summary>
    /// Phase and score in one text, such as "runs 5012", so that one comparison covers both.
    /// Running is asked first, then over.
    /// </summary>
    private static string State =>
        FormattableString.Invariant(
            $"{(Sweets.IsRunning ? "runs" : Sweets.IsOver ? "over" : "none")} {Sweets.OwnScore}"
        );

    protected override void Start()
    {
        Online.Current.WorldFile = PathOf("world.db");
        base.Start();
    }

    /// <summary>
    /// With joins the gateway is asked for the tournament directly. Without it the ordinary look
    /// for events runs, which lets nobody new in but goes on with a tournament already joined.
    /// </summary>
    private void Check(bool joins = false)
    {
        UserProfile.SetLastUnlockedLevel(60);
        // The others would begin as well.
        Settings.SetInt("LeaguePrefsResetManually", 1);
        if (joins)
            Gateway.LookForGhostTournaments();
        else
            Gateway.LookForEvents();
        Stage.Run(1);
    }

    private void Join()
    {
        Time.SetDevice(Wednesday);
        Start();
        LearnId();
        Check(joins: true);
    }

    /// <summary>
    /// The clock moves on after the restart and before the look for events, so the game first looks
    /// at the later time.
    /// </summary>
    private void StartAgain(double secondsLater = 0)
    {
        Stage.Step();
        Restart();
        Time.Advance(secondsLater);
        Check();
    }

    private static void Win(int sweets, string eventName = "") =>
        EventCredits.LevelWon(new WonLevel(new LevelRecord { LevelNo = 60 }, eventName, true, 0, 0, 0, 0, sweets));

    [Fact]
    public void Seasons_are_off_so_nobody_is_let_in()
    {
        Time.SetDevice(Wednesday);
        Start();
        LearnId();
        Check();
        Assert.Equal("none 0", State);
    }

    [Fact]
    public void From_the_first_sweet_to_the_prize()
    {
        Join();
        // The player is already among the 27, as joining raises UserCount by one.
        Assert.Equal(
            ("runs 0", 27, true, 27),
            (State, Tournament.Number("UserCount"), Sweets.ShouldShowStartScreen, Sweets.Players.Count)
        );
        Win(12);
        Stage.Run(1);
        Win(5000);
        Stage.Run(1);
        Assert.Equal(("runs 5012", 1, 5012), (State, Sweets.OwnRank, Place(Id).Number("Score")));
        // The end lies between 80 and 100 hours after joining: here it still runs, and 20 hours
        // later it is over.
        StartAgain(80 * Hour);
        Assert.Equal(("runs 5012", 1), (State, Settings.GetInt(GhostTournamentController.ShownRankKey)));

        Time.Advance(20 * Hour);
        Stage.Run(2);
        Assert.Equal(("over 5012", true), (State, Sweets.ShouldShowRewardScreen));
        // Read before the claim, because afterwards the controller no longer has this tournament
        // and Id would not lead to its row.
        var (coins, prize, id) = (
            UserProfile.CoinBalance,
            Sweets.Prizes.Single(one => one.Kind == GameRewardType.Coin).Value,
            Id
        );
        // Claimed twice on purpose: the balance below may grow by one prize only.
        Sweets.ClaimPrize(null);
        Sweets.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal(
            ("none 0", coins + prize, 1, -1),
            (State, UserProfile.CoinBalance, Place(id).Number("isClaim"), Sweets.OwnRank)
        );

        // With the clock set back it does not begin again.
        Time.SetDevice(Wednesday.AddHours(5));
        Check(joins: true);
        Assert.Equal(("none 0", coins + prize), (State, UserProfile.CoinBalance));
    }

    [Fact]
    public void The_developer_panel_ends_it_in_a_minute()
    {
        Join();
        var panel = new EventSection();
        panel.Look();
        Stage.Run(1);
        panel
            .Lines()
            .Single(line => line.Button == "end" && line.Text.StartsWith("Seasontournaments", StringComparison.Ordinal))
            .Press!();
        Stage.Run(2);
        // Two seconds have run since the press, so a little under a minute is left. The 62 seconds
        // below go past the end.
        Assert.InRange(Sweets.EndClock.RemainingTime, 50, 60);
        Assert.Equal(Tournament.Text("EndDate"), Place(Id).Text("EndTime"));
        Stage.Run(62);
        Assert.True(Sweets.IsOver);
    }

    [Fact]
    public void A_low_place_wins_nothing()
    {
        Join();
        // Nothing was won, so the score is 0 and the rank is beyond 10, where prizes stop.
        StartAgain(100 * Hour);
        Assert.Equal(
            (true, false, true),
            (Sweets.ShouldShowCloseScreen, Sweets.ShouldShowRewardScreen, Sweets.OwnRank > 10)
        );
    }

    [Theory]
    [InlineData(1, 60)]
    [InlineData(3, 25)]
    [InlineData(4, 15)]
    [InlineData(6, 15)]
    [InlineData(10, 10)]
    [InlineData(11, 0)]
    [InlineData(-1, 0)]
    public void Places_share_prizes_in_five_groups(int rank, int coins)
    {
        Join();
        Assert.Equal(
            coins,
            Sweets.GetRewards(rank).Where(one => one.Kind == GameRewardType.Coin).Sum(one => one.Value)
        );
        // A list with a single entry leaves a prize for the first place alone, and it counts
        // without a restart.
        Settings.SetText("CandyTournament_Rewards", "Coin_60");
        Assert.Equal(rank == 1 ? 60 : 0, Sweets.GetRewards(rank).Sum(one => one.Value));
    }

    [Fact]
    public void Without_prizes_the_claim_ends_it_all_the_same()
    {
        Join();
        Settings.SetText("CandyTournament_Rewards", "");
        Win(5000);
        Stage.Run(1);
        Time.Advance(100 * Hour);
        Stage.Run(2);
        Assert.True(Sweets.ShouldShowRewardScreen);
        Sweets.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal("none 0", State);
    }

    [Theory]
    [InlineData(0, 30, 1)]
    [InlineData(29, 30, 1)]
    [InlineData(30, 30, 2)]
    [InlineData(61, 30, 3)]
    [InlineData(61, 0, 1)]
    public void Slots_fill_one_after_the_other(int joined, int limit, int slot)
    {
        Join();
        // Fetched before the reset, since Tournament finds its row by the id the controller holds.
        var row = Tournament;
        Sweets.ResetTournament();
        Empty(Slots);
        (row["UserCount"], row["SloatLimit"]) = (joined, limit);
        Put(Table, row);
        Check(joins: true);
        // The slot is the number joined divided by the limit, rounded down, plus one: 29 of 30
        // gives 1, 30 gives 2, 61 gives 3. A limit of 0 gives slot 1.
        Assert.Equal((slot, joined + 1), (Sweets.SlotNumber, Tournament.Number("UserCount")));
    }

    [Theory]
    [InlineData(120, 150)]
    [InlineData(150, 120)]
    public void The_higher_of_two_scores_counts(int cloud, int local)
    {
        Join();
        // Won offline, so that the local score and the one put into the row below differ until the
        // players are fetched.
        Online.Switches.Offline = true;
        Win(local);
        Stage.Run(1);
        Online.Switches.Offline = false;
        var place = Place(Id);
        place["Score"] = cloud;
        Put(Slots, place);
        Sweets.FetchPlayers();
        Stage.Run(1);
        Assert.Equal(("runs 150", 150), (State, Place(Id).Number("Score")));
    }

    /// <summary>Sits between the game and the tables, and lists an old score of the player.</summary>
    public class LateIndex : DispatchProxy
    {
        /// <summary>
        /// Set in Begin, as DispatchProxy makes the object through a constructor without
        /// parameters.
        /// </summary>
        private ITables tables = null!;

        /// <summary>
        /// While null, lists pass through unchanged.
        /// </summary>
        internal int? Shown { get; set; }

        internal int Writes { get; private set; }

        internal static LateIndex Begin()
        {
            var made = (LateIndex)Create<ITables, LateIndex>();
            made.tables = Online.Current.Services.Tables;
            Online.Current.Services.Tables = (ITables)(object)made;
            return made;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? args)
        {
            // Counted before the call is passed on, so an update that fails counts too.
            if (method!.Name == nameof(ITables.Update) && args![0] is Slots)
                Writes++;
            var answer = method.Invoke(tables, args);
            // Only a page asked for with a text as second argument is changed. Result waits for
            // the page, and the score is replaced in its rows before the caller sees them.
            if (answer is Task<Page> page && args![1] is string && Shown is { } score)
                foreach (var row in page.Result.Rows.Where(row => row.Text("Unique_Id") == UserProfile.PlayerId))
                    row["Score"] = score;
            return answer;
        }
    }

    [Fact]
    public void Points_are_told_once_however_late_the_list_is_and_again_if_another_device_has_written_less()
    {
        Join();
        var index = LateIndex.Begin();
        // The list goes on saying 0 although 20 has been written; that must not cause a second
        // write.
        index.Shown = 0;
        Win(20);
        Stage.Run(20);
        index.Shown = null;
        Sweets.FetchPlayers();
        Stage.Run(120);
        Assert.Equal((1, 20), (index.Writes, Place(Id).Number("Score")));
        var place = Place(Id);
        // Now the row itself holds less than the device, so the 20 has to be written again.
        place["Score"] = 7;
        Put(Slots, place);
        Sweets.FetchPlayers();
        Stage.Run(1);
        Assert.Equal(("runs 20", 20), (State, Place(Id).Number("Score")));
    }

    [Fact]
    public void Sweets_of_the_five_levels_count_together_and_once()
    {
        Join();
        Win(7, "Level_5");
        Win(5, "Level_5");
        // Sweets from these levels are banked first: 7 and 5 reach the score as 12 at the first
        // handover, and the second finds nothing left.
        Assert.Equal("runs 0", State);
        Sweets.HandOverBankedScore();
        Sweets.HandOverBankedScore();
        Assert.Equal(("runs 12", false), (State, Settings.Has("GhostTournamentScore")));
    }
}
