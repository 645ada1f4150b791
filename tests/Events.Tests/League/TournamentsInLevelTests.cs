using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>What the windows around a level, and the bar beside its board, show of tournaments.</summary>
public sealed class TournamentsInLevelTests : WindowPlayTest
{
    [Theory]
    [InlineData(3, 0)]
    [InlineData(2, 1)]
    [InlineData(1, 2)]
    public void Missing_stars_that_still_count_are_pointed_out_once(int stars, int missing)
    {
        ChooseOldLevel(stars);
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
    public void Nothing_is_pointed_out_in_a_window_that_has_been_closed()
    {
        ChooseOldLevel(stars: 2);
        MapScreen.Instance!.LevelOpener.OpenWindow();
        Stage.Run(0.2f);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(0, Settings.GetInt(StarTournamentController.HelpKey));
    }

    /// <summary>If the level began, the help would lie on the map, unseen, and take all taps there.</summary>
    [Fact]
    public void The_play_button_waits_for_what_is_pointed_out()
    {
        ChooseOldLevel(stars: 2);
        // After a level the map opens the window of the next one like this.
        MapQueue.Enqueue(MapNews.LevelWindow);
        Until(() => Top == ScreenNames.BoostScreen);
        var player = new SimplePlayer(Stage, Stage.Random);
        while (Top == ScreenNames.BoostScreen)
            player.Press("btn-play");
        Assert.Equal("StarTournament_Help", Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.BoostScreen);
        Stage.Run(2);
        Assert.Equal(ScreenNames.BoostScreen, Top);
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
        Assert.Equal("2", own.Require("badge/txt-badge").Require<TextView>().Text);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.LevelComplete);
        Assert.Equal(ScreenNames.LevelComplete, Top);
    }

    /// <param name="y">In a wide window a bar without a boss stands at the top.</param>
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
        OrientationDetector.Instance.SetOrientation(isWide ? Orientation.Landscape : Orientation.Portrait);
        var setter = bar.Add<TournamentBarPlace>();
        setter.SetsPosition = true;
        setter.PositionWithoutBoss = new Vector2(-30, -200);
        setter.PositionWithBoss = new Vector2(-60, -300);
        setter.PlaceBar();
        Assert.Equal(new Vector2(x, y), bar.AnchoredPosition);
    }

    /// <summary>
    /// The tournament for stars runs, and the player chooses a level that was won before. It can still bring the stars
    /// that it lacks.
    /// </summary>
    private void ChooseOldLevel(int stars)
    {
        OpenMap(60);
        UserProfile.SetCurrentLevel(20);
        Record.LevelStar = stars;
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromHours(1));
        Settings.SetInt(StarTournamentController.HelpKey, 0);
    }
}
