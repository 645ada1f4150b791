/*
 * Plays the ghost tournament from its announcement to its prize, by pressing buttons, running the
 * stage and moving the device clock. Announce opens the map, begins the tournament and leaves its
 * start window on top; tests that need another state first call OpenMap and BeginTournament
 * themselves. Windows, scores and rows change while the stage runs, so a step is mostly followed
 * by Stage.Run or Until before its result is checked. The tests share the tournament controller,
 * the settings and the screen stack with the game, which makes the order of their steps matter.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The tournament of ghosts, as a player meets it: sweets dressed up as ghosts come onto the boards, and whoever
/// matches most of them wins.
/// </summary>
public sealed class GhostRoadTests : WindowPlayTest
{
    /// <summary>
    /// In seconds, as Time.Advance takes them: 100 * Hour is 360,000 seconds, four hours more than
    /// the tournament lasts.
    /// </summary>
    private const int Hour = 3600;

    private const int NewestLevel = 60;

    /// <summary>The window that announces the tournament, and the one that pays its prizes.</summary>
    private const string StartWindow = "CandyTournamentStartScreen",
        PrizeWindow = "CandyTournament_Winner";

    /// <summary>
    /// The places in the list run from 1 to this number, so PlayerCount + 1, or 28, is the first
    /// that it lacks.
    /// </summary>
    private const int PlayerCount = 27;

    /// <summary>Ghosts that nobody else matches in a whole tournament.</summary>
    private const int EnoughToLead = 5000;

    /// <summary>
    /// The cast holds only while the stage runs on a stepped clock; with another one, the first use
    /// throws.
    /// </summary>
    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    [Fact]
    public void A_tournament_leads_to_the_newest_level_where_a_box_counts_the_ghosts()
    {
        Announce();
        Stage.Run(1);
        Assert.True(Ghosts.IsRunning);
        Assert.Equal(PlayerCount, Ghosts.Players.Count);
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(NewestLevel, UserProfile.CurrentLevel);

        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        StartLevel();
        var box = Screen.GhostSweetContainer!;
        Assert.True(box.ActiveSelf && Play.GhostCounts.IsEnabled);
        for (var i = 0; i < 3; i++)
            Play.EventCounts.CountGhost();
        // No stage time passes after the last ghost is counted, so the box has to follow the count
        // at once.
        Assert.Equal("3", TextOf(box, "img-bg/txt-score"));
        Win(stars: 3, score: 5000);
        // The three ghosts reach the tournament with the win. The 5000 points and three stars of
        // the level add nothing to them.
        Assert.Equal(3, Ghosts.PlayerScore);
    }

    [Fact]
    public void A_developer_can_look_at_another_level_only_on_the_road()
    {
        OpenMap(NewestLevel);
        var lines = new GhostSection().Lines().Count();
        StartLevel();
        // The lines are built anew for the screen on top. Comparing the two counts, not a fixed
        // number, lets other lines be added without breaking this.
        Assert.Equal(lines - 1, new GhostSection().Lines().Count());
    }

    [Fact]
    public void In_the_list_the_player_climbs_to_the_new_place_from_the_one_seen_last()
    {
        const int seenLast = 6;
        Announce();
        ToMap();
        Ghosts.AddScore(EnoughToLead);
        Stage.Run(1);
        // This has to be stored before the list opens, as the climb starts from it: here from row
        // 6 to row 1.
        Settings.SetInt(SeenGhostRank.Key, seenLast);
        MapScreen.Instance!.Object.Require<GhostButton>().OpenList();
        // Short enough to catch the player's row before it climbs. The rank is 1 by now, while row
        // and badge still show 6.
        Stage.Run(0.5f);
        var list = Window.Require("Window/standings").Require<StandingsList>();
        var own = list.PlayerRow!;
        Assert.Equal(1, Ghosts.PlayerRank);
        Assert.Equal($"{seenLast}", TextOf(own, "badge/txt-badge"));
        Assert.Equal(seenLast, RowOf(own));
        Stage.Run(5);
        Assert.Equal(1, RowOf(own));
        Assert.Equal("1", TextOf(own, "badge/txt-badge"));

        // The player has looked at the list: its button shows no mark for news any more.
        Assert.Equal(1, Settings.GetInt(GhostTournamentController.BadgeKeys[0]));

        // Counts from 1 among the visible rows: with five of them above it, the row is at 6. A
        // hidden row gives 0, which is no place.
        static int RowOf(SceneObject row) =>
            1 + row.Parent!.Children.Where(one => one.ActiveSelf).ToList().IndexOf(row);
    }

    [Fact]
    public void A_tournament_whose_time_runs_out_while_its_list_is_open_pays_once()
    {
        Announce();
        ToMap();
        Ghosts.AddScore(EnoughToLead);
        Stage.Run(1);
        MapScreen.Instance!.Object.Require<GhostButton>().OpenList();
        Stage.Run(1);

        // It lasts 96 hours. Other windows may come before the prize.
        Time.Advance(100 * Hour);
        // Each round closes one window that is neither the map nor the prize. The prize window
        // ends the loop and stays open, because its claim button is needed below.
        for (var tries = 0; tries < 12 && Top != PrizeWindow; tries++)
        {
            TryWait(() => Top != ScreenNames.Map, 8);
            Stage.Run(1);
            if (Top != PrizeWindow && Top != ScreenNames.Map)
                ScreenStack.Instance.RequestCloseTop();
        }

        Stage.Run(5);
        // Read just before the claim, so that only coins that come after it can satisfy the
        // comparison.
        var coins = Wallet.Balance;
        Tap("btn-claim");
        Until(() => Ghosts.TournamentId == 0);
        Assert.True(Wallet.Balance > coins);
        Stage.Run(1);
        Assert.NotEqual(PrizeWindow, Top);
    }

    [Fact]
    public void A_prize_waits_on_the_map_also_after_that_of_an_earlier_tournament()
    {
        Announce();
        // The first tournament is done with. This mark must not hide the prize of the second,
        // which begins below.
        Ghosts.MarkResultShown();
        ToMap();
        BeginTournament();
        Until(() => Top == StartWindow);
        ToMap();
        Ghosts.AddScore(EnoughToLead);
        // The time runs out during a level, so the prize has to wait for the map.
        StartLevel();
        Time.Advance(100 * Hour);
        Until(() => Ghosts.HasWonPrize);
        Assert.True(Ghosts.IsPrizeDue);
    }

    [Fact]
    public void A_prize_whose_window_could_not_open_before_the_player_went_on_waits_on_the_map()
    {
        Announce();
        ToMap();
        Ghosts.AddScore(EnoughToLead);
        ScreenStack.Instance.OpenScreen("SettingsScreen");
        Time.Advance(100 * Hour);
        // The settings cover the map, so the prize window stays in the queue instead of opening.
        Until(() => MapQueue.Entries.Any(one => one.Name == PrizeWindow));
        // The list leads to the prize. Behind it, it would be empty.
        Assert.False(GhostsOnMap.Prize.IsPending());
        // "Play" does this.
        MapQueue.Clear();
        Assert.True(GhostsOnMap.Prize.IsPending());
    }

    [Fact]
    public void Whoever_has_won_all_levels_gets_no_place_in_which_they_could_win_nothing()
    {
        OpenMap(UserProfile.TotalLevels);
        // A score on the last level makes it count as won, which leaves no newer level to collect
        // ghosts in.
        LevelRecords.Find(UserProfile.TotalLevels)!.LevelScore = 1;
        Settings.SetText("GameUserName", "Ann");
        BeginTournament();
        Stage.Run(2);
        Assert.False(Ghosts.IsRunning);
    }

    [Fact]
    public void Moves_bring_ghosts_and_matching_them_counts()
    {
        Announce();
        ToMap();
        // Seven rows of seven plain cells.
        var row = string.Join(',', Enumerable.Repeat(CellCode.Plain, 7));
        StartLevel(
            $"""
            <Level><NoOfColors>4</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>40</NoOfMoves>
              <Objectives>False,False,True</Objectives><Orders><No>0,1</No><Counts>900,900</Counts></Orders>
              <Block>{string.Concat(Enumerable.Repeat($"<BlockTag>{row}</BlockTag>", 7))}</Block>
            </Level>
            """
        );
        // The order counts of 900 are far more than the 49 cells hold, so the level is not soon
        // won while this player makes moves.
        var player = new SimplePlayer(Stage, Stage.Random);
        var mostOnBoard = 0;
        // Stops at the first matched ghost, or after 3000 steps of 0.1 seconds, so that a board
        // without ghosts fails below instead of running on forever.
        for (var step = 0; step < 3000 && Play.EventCounts.GhostCount == 0; step++)
        {
            player.Act();
            Stage.Run(0.1f);
            // The highest number is kept because matched ghosts leave the board: the last look
            // alone could find none.
            mostOnBoard = Math.Max(mostOnBoard, Play.Grid.Count(cell => Board.HoldsKind(cell, PieceKind.Ghost)));
        }

        Assert.True(mostOnBoard > 0);
        Assert.True(Play.EventCounts.GhostCount > 0);
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(7, false)]
    public void In_a_season_ghosts_count_in_its_newest_level(int level, bool count)
    {
        Announce();
        ToMap();
        StartLevel();
        // The two maps have different newest levels. With the season shown, 12 counts, and 7 does
        // not, though it is the newest on the road.
        const int newestOfSeason = 12,
            newestOfRoad = 7;
        UserProfile.SetLastUnlockedLevel(newestOfRoad);
        EventLevels.UnlockUpTo(newestOfSeason);
        MapController.Instance!.State.ShowSeason();
        UserProfile.SetCurrentLevel(level);
        // The level was started before the season and the current level were set, so the box has
        // to be judged again here.
        LevelGhostBox.Update(Screen);
        Assert.Equal(count, Screen.GhostSweetContainer!.ActiveSelf);
    }

    [Fact]
    public void The_tournament_is_announced_after_a_window_that_was_open()
    {
        OpenMap(NewestLevel);
        ScreenStack.Instance.OpenScreen("League_Intro");
        BeginTournament();
        // The tournament already runs while the other window hides its announcement.
        Until(() => Ghosts.IsRunning);
        Assert.Equal("League_Intro", Top);
        Tap("btn-ok");
        Until(() => Top == StartWindow, 5);
        Assert.Equal(StartWindow, Top);

        // When it is begun once more, it is another one, without points.
        ToMap();
        // These points make the 0 at the end telling: it can only come from a new tournament.
        Ghosts.AddScore(20);
        Stage.Run(1);
        BeginTournament();
        Until(() => Top == StartWindow, 5);
        Assert.Equal(StartWindow, Top);
        Assert.Equal(0, Ghosts.PlayerScore);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(PlayerCount + 1)]
    public void No_row_climbs_from_a_place_that_the_list_does_not_have(int placeSeenLast)
    {
        Announce();
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        // The two cases lie just outside the list, at 0 and 28. A climb from there would have no
        // row to start at.
        Settings.SetInt(SeenGhostRank.Key, placeSeenLast);
        MapScreen.Instance!.Object.Require<GhostButton>().OpenList();
        Stage.Run(4);
        Assert.True(Window.Require("Window/standings").Require<StandingsList>().AreRowsAtRest);
    }

    private static string TextOf(SceneObject place, string part) => place.Require(part).Require<TextView>().Text;

    /// <summary>Ann is told of the tournament.</summary>
    private void Announce()
    {
        OpenMap(NewestLevel);
        Settings.SetText("GameUserName", "Ann");
        BeginTournament();
        // The start window is still open on return. Tests that need the map call ToMap or close it
        // next.
        Until(() => Top == StartWindow);
    }

    /// <summary>The developer panel begins the tournament: otherwise it runs only in a season.</summary>
    private static void BeginTournament() => new GhostSection().Lines().First().Press!();
}
