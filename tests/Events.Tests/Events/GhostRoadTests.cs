/*
 * Plays the tournament of ghosts from its announcement to its payment, and checks some windows and
 * bars of other tournaments on the way. The tests put the game into a state through its settings,
 * profile and controllers, then run the stage for a while or until a certain window is on top. The
 * singletons and the stage carry the state from step to step, so the order matters: a stored
 * setting has to be there before the window that reads it opens. Announce is the common start of
 * the ghost tests and ends with the start window open.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The tournament of ghosts, as a player meets it: sweets dressed up as ghosts come onto the boards, and whoever
/// matches most of them wins. And what a level's windows show of other tournaments.
/// </summary>
public sealed class GhostRoadTests : WindowPlayTest
{
    private const int Hour = 3600;

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    private static string TextOf(SceneObject place, string part) => place.Require(part).Require<TextView>().Text;

    /// <summary>The developer panel begins the tournament: otherwise it runs only in a season.</summary>
    private static void BeginTournament() => new GhostSection().Lines().First().Press!();

    /// <summary>Ann is told of the tournament.</summary>
    private void Announce()
    {
        OpenMap(60);
        Settings.SetText("GameUserName", "Ann");
        BeginTournament();
        Until(() => Top == "CandyTournamentStartScreen");
    }

    [Fact]
    public void A_tournament_begins_counts_ghosts_ranks_its_players_and_pays()
    {
        Announce();
        Stage.Run(1);
        Assert.True(Ghosts.IsRunning);
        // The test of places that the list does not have relies on this number: 28 is the first
        // place past its end.
        Assert.Equal(27, Ghosts.Players.Count);
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(60, UserProfile.CurrentLevel);

        // A box beside the board counts the ghosts.
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        StartLevel();
        var box = Screen.GhostSweetContainer!;
        Assert.True(box.ActiveSelf && Play.GhostCounts.IsOn);
        // Ghosts are counted directly, without a match on the board. The same three have to show
        // in the box and, after the win, in the tournament's own score, which the level's 5000
        // points do not enter.
        for (var i = 0; i < 3; i++)
            Play.EventCounts.CountGhost();
        Assert.Equal("3", TextOf(box, "img-bg/txt-score"));
        Win(stars: 3, score: 5000);
        Assert.Equal(3, Ghosts.OwnScore);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);

        // The player is first now. In the list, their row climbs there from the place where it was seen last.
        Ghosts.AddScore(5000);
        Stage.Run(1);
        // Sixth place is stored before the list opens, as the climb starts from it. Places count
        // from 1 and rows from 0, so the row begins with badge 6 at index 5 and ends with badge 1
        // at index 0.
        Settings.SetInt(SeenGhostRank.Key, 6);
        ToMap();
        MapScreen.Instance!.Object.Require<GhostButton>().OpenList();
        // Half a second is short enough to find the row still at its old place; the five seconds
        // further down let it arrive.
        Stage.Run(0.5f);
        var list = Window.Require("Window/standings").Require<StandingsList>();
        var own = list.PlayerRow!;
        Assert.Equal(1, Ghosts.OwnRank);
        Assert.Equal("6", TextOf(own, "badge/txt-badge"));
        Assert.Equal(5, IndexOf(own));
        Stage.Run(5);
        Assert.Equal(0, IndexOf(own));
        Assert.Equal("1", TextOf(own, "badge/txt-badge"));
        Assert.Equal(1, Settings.GetInt("badge_ghost"));

        // Its time runs out while the list is open.
        Time.Advance(100 * Hour);
        // Each round waits for a window to cover the map, gives it a second and closes it unless
        // it is the winner's. The limit of 12 rounds ends the loop if that window does not come.
        for (var tries = 0; tries < 12 && Top != "CandyTournament_Winner"; tries++)
        {
            TryWait(() => Top != ScreenNames.Map, 8);
            Stage.Run(1);
            if (Top != "CandyTournament_Winner" && Top != ScreenNames.Map)
                ScreenStack.Instance.GoBack();
        }

        Stage.Run(5);
        // The balance is read just before the claim, so that coins from the level or from windows
        // closed earlier do not count as the prize.
        var coins = Wallet.Balance;
        Tap("btn-claim");
        Until(() => Ghosts.TournamentId == 0);
        Assert.True(Wallet.Balance > coins);
        Stage.Run(1);
        Assert.NotEqual("CandyTournament_Winner", Top);

        // Hidden siblings are left out, so the index is the place that the player sees. A hidden
        // row would give -1.
        static int IndexOf(SceneObject row) => row.Parent!.Children.Where(one => one.ActiveSelf).ToList().IndexOf(row);
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(7, false)]
    public void In_a_season_ghosts_count_in_its_newest_level(int level, bool count)
    {
        Announce();
        ToMap();
        StartLevel();
        // The two newest levels differ, so the result tells which one is asked. While the season
        // is shown, level 12 counts ghosts, and level 7, the newest of the road, does not.
        const int newestOfSeason = 12,
            newestOfRoad = 7;
        UserProfile.SetLastUnlockedLevel(newestOfRoad);
        EventLevels.UnlockUpTo(newestOfSeason);
        MapController.Instance!.State.ShowSeason();
        UserProfile.SetCurrentLevel(level);
        LevelGhostBox.Update(Screen);
        Assert.Equal(count, Screen.GhostSweetContainer!.ActiveSelf);
    }

    [Fact]
    public void The_tournament_is_announced_after_a_window_that_was_open()
    {
        OpenMap(60);
        // This window holds back the announcement only. The tournament itself already runs while
        // League_Intro stays on top.
        ScreenStack.Instance.OpenScreen("League_Intro");
        BeginTournament();
        Until(() => Ghosts.IsRunning);
        Assert.Equal("League_Intro", Top);
        Tap("btn-ok");
        Until(() => Top == "CandyTournamentStartScreen", 5);
        Assert.Equal("CandyTournamentStartScreen", Top);

        // When it is begun once more, it is another one, without points.
        ToMap();
        // These 20 points make the last check meaningful: the score of 0 can then come only from
        // the new beginning.
        Ghosts.AddScore(20);
        Stage.Run(1);
        BeginTournament();
        Until(() => Top == "CandyTournamentStartScreen", 5);
        Assert.Equal("CandyTournamentStartScreen", Top);
        Assert.Equal(0, Ghosts.OwnScore);
    }

    [Fact]
    public void Moves_bring_ghosts_and_matching_them_counts()
    {
        Announce();
        ToMap();
        // Seven rows of seven plain cells.
        var row = string.Join(',', Enumerable.Repeat(CellCode.Plain, 7));
        // The orders ask for 900 each, far more than 49 cells and 40 moves are likely to give, so
        // that a win does not end the level before a ghost has been matched.
        StartLevel(
            $"""
            <Level><NoOfColors>4</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>40</NoOfMoves>
              <Objectives>False,False,True</Objectives><Orders><No>0,1</No><Counts>900,900</Counts></Orders>
              <Block>{string.Concat(Enumerable.Repeat($"<BlockTag>{row}</BlockTag>", 7))}</Block>
            </Level>
            """
        );
        var player = new SimplePlayer(Stage, Stage.Random);
        // Matched ghosts leave the board, so the highest count seen is kept instead of the last
        // one.
        var mostOnBoard = 0;
        // At most 3000 steps of 0.1 seconds, which is 300 seconds of the stage's time. The loop
        // stops at the first ghost that counts.
        for (var step = 0; step < 3000 && Play.EventCounts.GhostCount == 0; step++)
        {
            player.Act();
            Stage.Run(0.1f);
            mostOnBoard = Math.Max(mostOnBoard, Play.Grid.Count(cell => Board.HoldsKind(cell, PieceKind.Ghost)));
        }

        Assert.True(mostOnBoard > 0);
        Assert.True(Play.EventCounts.GhostCount > 0);
    }

    /// <summary>The tournament has 27 players.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(28)]
    public void No_row_climbs_from_a_place_that_the_list_does_not_have(int placeSeenLast)
    {
        Announce();
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        // A place p belongs to row p - 1. Place 0 would mean row -1, and place 28 row 27, while
        // the 27 rows end at 26.
        Settings.SetInt(SeenGhostRank.Key, placeSeenLast);
        MapScreen.Instance!.Object.Require<GhostButton>().OpenList();
        Stage.Run(4);
        Assert.True(Window.Require("Window/standings").Require<StandingsList>().AreRowsAtRest);
    }

    /// <summary>A level won before can still bring the stars that it lacks to the tournament for stars.</summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(2, 1)]
    [InlineData(1, 2)]
    public void Missing_stars_that_still_count_are_pointed_out_once(int stars, int missing)
    {
        OpenMap(60);
        UserProfile.SetCurrentLevel(20);
        Record.LevelStar = stars;
        // The star tournament gets an hour to run, since the help is about stars that still count
        // for it. The setting below marks the help as not shown yet.
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(Hour));
        Settings.SetInt("Show_PreviousLevel_Help", 0);
        OpenLevelWindow();
        Until(() => Top == "StarTournament_Help", 5);
        Stage.Run(0.5f);
        var help = Window.Require<StarTournamentHelp>();
        // The stars that the level lacks are the ones that move: with one star won, two of the
        // three tweens run. They are counted half a second after the window has opened, while they
        // are still running.
        Assert.Equal(
            missing,
            Enumerable.Range(1, 3).Count(star => Tween.IsRunning(Window.Require($"stars/Star_{star}")))
        );
        // The number of the text falls as the stars rise: three stars take text 1, two take text 2
        // and one takes text 3.
        Assert.Equal(LocaleManager.Instance.GetText($"txt_STR_Tournament_Help{4 - stars}"), help.HelpText!.Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.BoostScreen);
        OpenLevelWindow();
        Stage.Run(2);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    [Fact]
    public void Nothing_is_pointed_out_in_a_window_that_has_been_closed()
    {
        OpenMap(60);
        UserProfile.SetCurrentLevel(20);
        Record.LevelStar = 2;
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(Hour));
        Settings.SetInt("Show_PreviousLevel_Help", 0);
        MapScreen.Instance!.LevelOpener.OpenWindow();
        // The window is closed after 0.2 seconds, before the help has come. Afterwards input has
        // to be enabled, and the setting has to be still 0, so that the help is not used up.
        Stage.Run(0.2f);
        ScreenStack.Instance.GoBack();
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(0, Settings.GetInt("Show_PreviousLevel_Help"));
    }

    [Fact]
    public void From_the_list_of_a_levels_best_players_the_way_leads_to_its_result()
    {
        OpenMap(20);
        // As the developer panel does.
        LevelScoreboard.IsSwitchedOn = true;
        StartLevel();
        SettleWin(stars: 2, score: 500);
        Until(() => Top == "LC_Leaderboard");
        Stage.Run(5);
        var own = Window.Require("Window/standings").Require<StandingsList>().PlayerRow!;
        Assert.Equal("2", TextOf(own, "badge/txt-badge"));
        Tap("btn-ok");
        Until(() => Top == ScreenNames.LevelComplete);
        Assert.Equal(ScreenNames.LevelComplete, Top);
    }

    [Theory]
    [InlineData(false, false, -30, -200)]
    [InlineData(false, true, -30, -10)]
    [InlineData(true, false, -60, -300)]
    [InlineData(true, true, -60, -300)]
    public void A_bar_makes_room_for_the_boss(bool hasBoss, bool isWide, int x, int y)
    {
        OpenMap(20);
        StartLevel();
        var bar = new SceneObject("bar", Screen.Object);
        Play.Set("hasBoss", hasBoss);
        OrientationDetector.Instance.LayOut(isWide ? OrientationDetector.LandscapeLeft : 1);
        var setter = bar.Add<TournamentBarPlace>();
        setter.SetsPosition = true;
        setter.PositionWithoutBoss = new Vector2(-30, -200);
        setter.PositionWithBoss = new Vector2(-60, -300);
        // Placed by hand once all fields are set. With a boss the bar takes its position for that
        // in both layouts. Without one it stays at x = -30, and a wide view puts it at y = -10
        // instead of -200.
        setter.PlaceBar();
        Assert.Equal(new Vector2(x, y), bar.AnchoredPosition);
    }
}
