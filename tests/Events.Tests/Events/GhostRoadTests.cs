using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The tournament of ghosts as a player meets it, and small parts of all tournaments in and around a level.
/// </summary>
public sealed class GhostRoadTests : WindowPlayTest
{
    private const int Hour = 3600;

    private SteppedClock Time => (SteppedClock)Stage.DeviceClock;

    private static GhostTournamentController Sweets => GhostTournamentController.Instance;

    private static string TextOf(SceneObject place, string part) => place.Require(part).Require<TextView>().Text;

    private void Begin()
    {
        OpenMap(60);
        Settings.SetText("GameUserName", "Ann");
        new GhostSection().Lines().First().Press!();
        Until(() => Top == "CandyTournamentStartScreen");
    }

    [Fact]
    public void Begun_played_for_ranked_and_paid()
    {
        Begin();
        Stage.Run(1);
        Assert.True(Sweets.IsRunning);
        Assert.Equal(27, Sweets.Players.Count);
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(60, UserProfile.CurrentLevel);

        // Sweets in costume come with the moves, and the box counts them.
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        StartLevel();
        var box = Screen.GhostSweetContainer!;
        Assert.True(box.ActiveSelf && Play.GhostSweets.AreCountsShown);
        for (var i = 0; i < 3; i++)
            Play.EventCounts.CountGhost();
        Assert.Equal("3", TextOf(box, "img-bg/txt-score"));
        Win(stars: 3, score: 5000);
        Assert.Equal(3, Sweets.OwnScore);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);

        // The row climbs from the place where it was seen last.
        Sweets.AddScore(5000);
        Stage.Run(1);
        Settings.SetInt(GhostTournamentController.ShownRankKey, 6);
        ToMap();
        MapScreen.Instance!.OpenGhostTournament();
        Stage.Run(0.5f);
        var list = Window.Require("Window/standings").Require<StandingsList>();
        var own = list.PlayerRow!;
        Assert.Equal(1, Sweets.OwnRank);
        Assert.Equal("6", TextOf(own, "badge/txt-badge"));
        Assert.Equal(5, own.Parent!.Children.Where(row => row.ActiveSelf).ToList().IndexOf(own));
        Stage.Run(5);
        Assert.Equal(0, own.Parent.Children.Where(row => row.ActiveSelf).ToList().IndexOf(own));
        Assert.Equal("1", TextOf(own, "badge/txt-badge"));
        Assert.Equal(1, Settings.GetInt("badge_ghost"));

        // Its time runs out while the list is open.
        Time.Advance(100 * Hour);
        for (var tries = 0; tries < 12 && Top != "CandyTournament_Winner"; tries++)
        {
            TryWait(() => Top != ScreenNames.Map, 8);
            Stage.Run(1);
            if (Top != "CandyTournament_Winner" && Top != ScreenNames.Map)
                ScreenStack.Instance.GoBack();
        }

        Stage.Run(5);
        var coins = UserProfile.CoinBalance;
        Tap("btn-claim");
        Until(() => Sweets.TournamentId == 0);
        Assert.True(UserProfile.CoinBalance > coins);
        Stage.Run(1);
        Assert.NotEqual("CandyTournament_Winner", Top);
    }

    [Fact]
    public void It_is_announced_behind_a_window_that_is_open()
    {
        OpenMap(60);
        ScreenStack.Instance.OpenScreen("League_Intro");
        new GhostSection().Lines().First().Press!();
        Until(() => Sweets.IsRunning);
        Assert.Equal("League_Intro", Top);
        Tap("btn-ok");
        Until(() => Top == "CandyTournamentStartScreen", 5);
        Assert.Equal("CandyTournamentStartScreen", Top);

        // Begun once more, it is another one.
        ToMap();
        Sweets.AddScore(20);
        Stage.Run(1);
        new GhostSection().Lines().First().Press!();
        Until(() => Top == "CandyTournamentStartScreen", 5);
        Assert.Equal("CandyTournamentStartScreen", Top);
        Assert.Equal(0, Sweets.OwnScore);
    }

    [Fact]
    public void Moves_bring_sweets_in_costume_and_matching_them_counts()
    {
        Begin();
        ToMap();
        var row = string.Join(',', Enumerable.Repeat("46", 7));
        StartLevel(
            $"""
            <Level><NoOfColors>4</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>40</NoOfMoves>
              <Objectives>False,False,True</Objectives><Orders><No>0,1</No><Counts>900,900</Counts></Orders>
              <Block>{string.Concat(Enumerable.Repeat($"<BlockTag>{row}</BlockTag>", 7))}</Block>
            </Level>
            """
        );
        var (player, seen) = (new SimplePlayer(Stage, Stage.Random), 0);
        for (var step = 0; step < 3000 && Play.EventCounts.GhostCount == 0; step++)
        {
            player.Act();
            Stage.Run(0.1f);
            seen = Math.Max(seen, Play.Grid.Count(cell => cell.Piece is { } candy && candy.IsKind(PieceKind.Ghost)));
        }

        Assert.True(seen > 0 && Play.EventCounts.GhostCount > 0);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(28)]
    public void A_place_seen_last_that_the_list_does_not_have_moves_nothing(int seen)
    {
        Begin();
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Settings.SetInt(GhostTournamentController.ShownRankKey, seen);
        MapScreen.Instance!.OpenGhostTournament();
        Stage.Run(4);
        Assert.True(Window.Require("Window/standings").Require<StandingsList>().PinsOwnRow);
    }

    [Theory]
    [InlineData(3, 0)]
    [InlineData(2, 1)]
    [InlineData(1, 2)]
    public void Stars_that_still_count_beckon_once(int stars, int missing)
    {
        OpenMap(60);
        UserProfile.SetCurrentLevel(20);
        Record.LevelStar = stars;
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(Hour));
        Settings.SetInt("Show_PreviousLevel_Help", 0);
        OpenLevelWindow();
        Until(() => Top == "StarTournament_Help", 5);
        Stage.Run(0.5f);
        var help = Window.Require<StarTournamentHelp>();
        Assert.Equal(
            missing,
            Enumerable.Range(1, 3).Count(star => Tween.IsRunning(Window.Require($"stars/Star_{star}")))
        );
        Assert.Equal(LocaleManager.Instance.GetText($"txt_STR_Tournament_Help{4 - stars}"), help.HelpText!.Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.BoostScreen);
        OpenLevelWindow();
        Stage.Run(2);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    [Fact]
    public void No_star_beckons_in_a_window_that_has_been_closed()
    {
        OpenMap(60);
        UserProfile.SetCurrentLevel(20);
        Record.LevelStar = 2;
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(Hour));
        Settings.SetInt("Show_PreviousLevel_Help", 0);
        MapScreen.Instance!.OpenBoostScreen(20);
        Stage.Run(0.2f);
        ScreenStack.Instance.GoBack();
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(0, Settings.GetInt("Show_PreviousLevel_Help"));
    }

    [Fact]
    public void The_best_of_a_level_lead_on_to_the_usual_window()
    {
        OpenMap(20);
        StartLevel();
        Win(stars: 2, score: 500);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        new GhostSection().Lines().Last().Press!();
        Stage.Run(5);
        var own = Window.Require("Window/standings").Require<StandingsList>().PlayerRow!;
        Assert.Equal("2", TextOf(own, "badge/txt-badge"));
        Tap("btn-ok");
        Until(() => Top == ScreenNames.LevelComplete);
        Assert.Equal(ScreenNames.LevelComplete, Top);
    }

    [Theory]
    [InlineData(0, false, -30, -200)]
    [InlineData(0, true, -30, -10)]
    [InlineData(1, false, -60, -300)]
    [InlineData(1, true, -60, -300)]
    public void A_bar_makes_room_for_the_boss(int bosses, bool isWide, int x, int y)
    {
        OpenMap(20);
        StartLevel();
        var bar = new SceneObject("bar", Screen.Object);
        Play.Set("bossCount", bosses);
        OrientationDetector.Instance.LayOut(isWide ? OrientationDetector.LandscapeLeft : 1);
        var setter = bar.Add<TournamentBarPlace>();
        (setter.SetsPosition, setter.PositionWithoutBoss, setter.PositionWithBoss) = (
            true,
            new Vector2(-30, -200),
            new Vector2(-60, -300)
        );
        setter.SetAnchors();
        Assert.Equal(new Vector2(x, y), bar.AnchoredPosition);
    }
}
