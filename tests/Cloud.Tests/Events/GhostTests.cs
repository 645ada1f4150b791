using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The tournament in which players catch ghosts in levels, in the world as it comes with the game. Players are spread
/// over slots, and each is ranked among those of their own.
/// </summary>
public sealed class GhostTests : CloudTest
{
    private const string Tournaments = "PL_Seasontournaments",
        Places = "PL_SeasontournamentSlots";

    private const int Hour = 3600;

    /// <summary>Seconds from its beginning; it lasts 96 hours.</summary>
    private const int ShortlyBeforeTheEnd = 80 * Hour,
        AfterTheEnd = 100 * Hour;

    /// <summary>Ghosts that nobody else catches in a whole tournament.</summary>
    private const int EnoughToLead = 5000;

    /// <summary>The tournament begins.</summary>
    private static readonly DateTime Wednesday = new(2027, 3, 3, 9, 0, 0, DateTimeKind.Utc);

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    private static string Id => Ghosts.TournamentId.ToString();

    private static Row TournamentRow => Rows(Tournaments).Single(row => row.Text("Tournament_Id") == Id);

    private static (Phase Phase, int Score) State =>
        (
            Ghosts.IsRunning ? Phase.Running
            : Ghosts.IsOver ? Phase.Over
            : Phase.None,
            Ghosts.PlayerScore
        );

    /// <summary>The world is still there after a restart.</summary>
    protected override void Start()
    {
        Online.Current.WorldFile = PathOf("world.db");
        base.Start();
    }

    [Fact]
    public void Seasons_are_off_so_nobody_is_let_in()
    {
        Time.SetDeviceTime(Wednesday);
        Start();
        LearnId();
        LookForEvents();
        Assert.Equal((Phase.None, 0), State);
    }

    [Fact]
    public void The_player_joins_others_and_the_ghosts_of_all_levels_add_up()
    {
        const int players = 1 + 26,
            score = 12 + EnoughToLead;
        Join();
        Assert.Equal((Phase.Running, 0), State);
        Assert.Equal(players, TournamentRow.Number("UserCount"));
        Assert.True(Ghosts.ShouldShowStartScreen);
        Assert.Equal(players, Ghosts.Players.Count);

        // The cloud hears of them, too.
        Catch(12);
        Stage.Run(1);
        Catch(EnoughToLead);
        Stage.Run(1);
        Assert.Equal((Phase.Running, score), State);
        Assert.Equal(1, Ghosts.PlayerRank);
        Assert.Equal(score, PlaceIn(Id).Number("Score"));

        // Still ahead shortly before the end.
        StartAgain(ShortlyBeforeTheEnd);
        Assert.Equal((Phase.Running, score), State);
        Assert.Equal(1, Settings.GetInt(SeenGhostRank.Key));
    }

    [Fact]
    public void The_first_player_gets_the_prize_once_and_the_tournament_does_not_return()
    {
        Join();
        Catch(EnoughToLead);
        Stage.Run(1);
        Time.Advance(AfterTheEnd);
        Stage.Run(2);
        Assert.Equal((Phase.Over, EnoughToLead), State);
        Assert.True(Ghosts.HasWonPrize);

        // The player is impatient, and claims the prize twice.
        var (coins, prize, id) = (Wallet.Balance, CoinsOf(Ghosts.Prizes), Id);
        Ghosts.ClaimPrize(null);
        Ghosts.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal((Phase.None, 0), State);
        Assert.Equal(coins + prize, Wallet.Balance);
        Assert.Equal(1, PlaceIn(id).Number("isClaim"));
        Assert.Equal(1, Ghosts.PlayerRank);

        // With the clock set back it does not begin again.
        Time.SetDeviceTime(Wednesday.AddHours(5));
        LookForEvents(joins: true);
        Assert.Equal((Phase.None, 0), State);
        Assert.Equal(coins + prize, Wallet.Balance);
    }

    [Fact]
    public void The_developer_panel_ends_it_in_a_minute()
    {
        Join();
        var panel = new EventSection();
        panel.Refresh();
        Stage.Run(1);
        panel
            .Lines()
            .Single(line => line.Button == "end" && line.Text.StartsWith("Seasontournaments", StringComparison.Ordinal))
            .Press!();
        Stage.Run(2);
        Assert.InRange(Ghosts.EndClock.RemainingTime, 50, 60);
        Assert.Equal(TournamentRow.Text("EndDate"), PlaceIn(Id).Text("EndTime"));
        Stage.Run(62);
        Assert.True(Ghosts.IsOver);
    }

    [Fact]
    public void A_low_place_wins_nothing()
    {
        Join();
        StartAgain(AfterTheEnd);
        Assert.True(Ghosts.HasEndedWithoutPrize);
        Assert.False(Ghosts.HasWonPrize);
        Assert.True(Ghosts.PlayerRank > 10);
    }

    [Theory]
    [InlineData(1, 60)]
    [InlineData(3, 25)]
    [InlineData(4, 15)]
    [InlineData(6, 15)]
    [InlineData(Standings.LastPrizeRank, 10)]
    [InlineData(Standings.LastPrizeRank + 1, 0)]
    // The place is not known.
    [InlineData(-1, 0)]
    public void Places_share_prizes_in_five_groups(int rank, int coins)
    {
        Join();
        Assert.Equal(coins, CoinsOf(RewardTexts.Read(GhostPrizes.Of(rank))));

        // A row that names one prize has it for the first place alone.
        Settings.SetText(GhostPrizes.PrizesKey, "Coin_60");
        Assert.Equal(rank == 1 ? 60 : 0, RewardTexts.Read(GhostPrizes.Of(rank)).Sum(one => one.Amount));
    }

    [Fact]
    public void Without_prizes_the_claim_ends_it_all_the_same()
    {
        Join();
        Settings.SetText(GhostPrizes.PrizesKey, "");
        Catch(EnoughToLead);
        Stage.Run(1);
        Time.Advance(AfterTheEnd);
        Stage.Run(2);
        Assert.True(Ghosts.HasWonPrize);
        Ghosts.ClaimPrize(null);
        Stage.Run(1);
        Assert.Equal((Phase.None, 0), State);
    }

    /// <param name="joined">Players who have joined before.</param>
    /// <param name="limit">How many share a slot; 0 for all.</param>
    /// <param name="slot">The player's, from 1 on.</param>
    [Theory]
    [InlineData(0, 30, 1)]
    [InlineData(29, 30, 1)]
    [InlineData(30, 30, 2)]
    [InlineData(61, 30, 3)]
    [InlineData(61, 0, 1)]
    public void Slots_fill_one_after_the_other(int joined, int limit, int slot)
    {
        Join();
        var row = TournamentRow;
        Ghosts.ResetTournament();
        Empty(Places);
        (row["UserCount"], row["SloatLimit"]) = (joined, limit);
        Put(Tournaments, row);

        LookForEvents(joins: true);
        Assert.Equal(slot, Ghosts.SlotNumber);
        Assert.Equal(joined + 1, TournamentRow.Number("UserCount"));
    }

    [Theory]
    [InlineData(120, 150)]
    [InlineData(150, 120)]
    public void The_higher_of_two_scores_counts(int inCloud, int onDevice)
    {
        Join();
        Online.Switches.IsOffline = true;
        Catch(onDevice);
        Stage.Run(1);
        Online.Switches.IsOffline = false;
        WriteScore(inCloud);

        Ghosts.FetchPlayers();
        Stage.Run(1);
        Assert.Equal((Phase.Running, 150), State);
        Assert.Equal(150, PlaceIn(Id).Number("Score"));
    }

    /// <summary>
    /// The list of all players comes from an index of the cloud, which may lag behind: for a while it still has no
    /// points of this player.
    /// </summary>
    [Fact]
    public void Points_are_told_once_however_late_the_list_is_and_again_if_another_device_has_written_less()
    {
        const int caught = 20,
            fewer = 7;
        Join();
        var (isIndexLate, writes) = (true, 0);
        InterceptedTables.Begin(request =>
        {
            if (request is { Method: nameof(ITables.Update), Arguments: [Places, ..] })
                writes++;
            var answer = request.PassOn();
            if (isIndexLate && request is { Method: nameof(ITables.Query), Arguments: [_, string index, ..] })
                ForgetOwnScore((Task<Page>)answer!);
            return answer;
        });

        Catch(caught);
        Stage.Run(20);
        isIndexLate = false;
        Ghosts.FetchPlayers();
        Stage.Run(120);
        Assert.Equal(1, writes);
        Assert.Equal(caught, PlaceIn(Id).Number("Score"));

        WriteScore(fewer);
        Ghosts.FetchPlayers();
        Stage.Run(1);
        Assert.Equal((Phase.Running, caught), State);
        Assert.Equal(caught, PlaceIn(Id).Number("Score"));

        static void ForgetOwnScore(Task<Page> list)
        {
            foreach (var row in list.Result.Rows.Where(row => row.Text("Unique_Id") == UserProfile.PlayerId))
                row["Score"] = 0;
        }
    }

    [Fact]
    public void Ghosts_of_the_five_levels_count_together_and_once()
    {
        Join();
        Catch(7, eventName: "Level_5");
        Catch(5, eventName: "Level_5");
        Assert.Equal((Phase.Running, 0), State);
        GhostBank.PayOut();
        GhostBank.PayOut();
        Assert.Equal((Phase.Running, 12), State);
        Assert.False(Settings.Has(GhostBank.Key));
    }

    /// <summary>The player's place in a tournament, as the cloud knows it.</summary>
    private static Row PlaceIn(string tournament) =>
        Load(Places, new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = tournament })!;

    /// <summary>The game looks for events, as at the beginning of a session.</summary>
    /// <param name="joins">Looks for this tournament alone, which lets the player in although seasons are off.</param>
    private void LookForEvents(bool joins = false)
    {
        UserProfile.SetLastUnlockedLevel(60);
        // The other tournaments would begin as well.
        Settings.SetInt("LeaguePrefsResetManually", 1);
        if (joins)
            GhostSearch.Search();
        else
            EventSearch.SearchAll();
        Stage.Run(1);
    }

    private void Join()
    {
        Time.SetDeviceTime(Wednesday);
        Start();
        LearnId();
        LookForEvents(joins: true);
    }

    private void StartAgain(double secondsLater = 0)
    {
        Stage.Step();
        Restart();
        Time.Advance(secondsLater);
        LookForEvents();
    }

    private static void Catch(int ghosts, string eventName = "") =>
        EventCredits.OnLevelWon(WonLevels.Of(60, eventName, ghosts: ghosts));

    private static int CoinsOf(IEnumerable<RewardItem> prizes) =>
        prizes.Where(one => one.Kind == GameRewardType.Coin).Sum(one => one.Amount);

    /// <summary>As another device of the player does.</summary>
    private static void WriteScore(int score) => Put(Places, new Row(PlaceIn(Id)) { ["Score"] = score });
}
