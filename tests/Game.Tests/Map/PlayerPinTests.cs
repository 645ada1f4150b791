/*
 * Wins levels on the map and then checks where the player's pin stands, how long it walks and what
 * may happen meanwhile. Several tests win through WinLevelWithPin, which first waits for the pin
 * at the level, so that the walk has a known start. They then leave the window that follows the
 * win and let the stage run on. The last two tests win nothing and measure with TopOfPin how high
 * the pin reaches in the window.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// The pin with the player's face stands at the newest level. After a win it walks to the next one.
/// </summary>
public sealed class PlayerPinTests : RoadTest
{
    [Fact]
    public void A_won_level_leads_the_pin_on_also_into_new_land()
    {
        const int withinLand = 2;
        // The pin has to reach 3 in the same land, 41 in the second land and 401 in the second
        // block.
        foreach (var level in new[] { withinLand, LandSize, BlockSize })
        {
            OpenMap(level);
            StartLevel();
            Win(stars: 2, score: 100);
            ScreenStack.Instance.RequestCloseTop();
            Until(() => Top != "LevelComplete");
            Stage.Run(4);
            Assert.True(Map.Ground!.ActiveInTree);
            Assert.Equal("map_current", Look(level + 1));
            Assert.True(IsSeen(level + 1));
            Assert.True(Map.PlayerPin!.IsAt(Button(level + 1)!), $"The pin has not come to {level + 1}");
        }
    }

    /// <summary>The pin cannot walk there: the levels before are no longer shown.</summary>
    [Fact]
    public void In_a_new_block_of_levels_the_pin_is_there_while_stars_still_fly()
    {
        WinLevelWithPin(BlockSize);
        StarTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(500));
        var win = WonLevels.Of(BlockSize) with { IsFirst = false, ShowsStars = true };
        Map.OnLevelEnded(new FinishedLevel { Win = win });
        Tap("btn-close");
        Until(() => Top != "LevelComplete");
        // Half a second is too short for a walk, which takes more than 1.5 seconds elsewhere in
        // this class, so the pin must have been put there.
        Stage.Run(0.5f);
        Assert.True(Map.PlayerPin!.IsAt(Button(BlockSize + 1)!));
    }

    [Fact]
    public void After_a_win_the_pin_walks_and_then_the_news_come()
    {
        WinLevelWithPin(60);
        // The screen is asked for before the window closes, so it is already waiting when the walk
        // begins.
        GameUpdateScreen.Request();
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == ScreenNames.Map);

        var start = Stage.RealTime;
        Until(() => Map.PlayerPin!.IsAt(Button(61)!));
        var arrival = Stage.RealTime;
        Until(() => Top != ScreenNames.Map);
        Assert.Equal("GameUpdateScreen", Top);
        Assert.True(arrival - start > 1.5f);
        // The news also leave a pause after the arrival, so that the two do not run into each
        // other.
        Assert.True(Stage.RealTime - arrival > 0.9f);
    }

    [Fact]
    public void Next_opens_the_next_level_while_the_pin_still_walks()
    {
        WinLevelWithPin(60);
        Tap("btn-next");
        Until(() => Top == ScreenNames.BoostScreen);
        Assert.Equal((ScreenNames.BoostScreen, 61), (Top, UserProfile.CurrentLevel));
        Assert.False(Map.PlayerPin!.IsAt(Button(61)!));
    }

    [Fact]
    public void The_pin_of_the_road_arrives_as_ever_if_the_player_has_just_gone_to_an_event()
    {
        List<string> warnings = [];
        WinLevelWithPin(60);
        BeginFiveLevels(hours: 5);
        ScreenStack.Instance.RequestCloseTop();
        // TargetButton is the goal already during the walk, so the event begins without waiting
        // for the arrival.
        Until(() => Top == ScreenNames.Map && Map.PlayerPin!.TargetButton == Button(61));
        // Only what is logged from here on counts, not what the win before it may have written.
        Log.Written += Note;
        TimedEvents.Instance.EnterTournament();
        EventLevels.StartEvent(nameof(TimedEventKind.Level_5), 5);
        Stage.Run(4);
        Log.Written -= Note;
        Assert.Empty(warnings);

        void Note(LogLevel level, string text)
        {
            if (level != LogLevel.Info)
                warnings.Add(text);
        }
    }

    [Fact]
    public void A_treasure_that_waits_does_not_cover_the_players_pin_in_a_square_view()
    {
        View = (1000, 1000);
        // The treasure of the land before lies beside this level.
        const int firstOfLand = 6 * LandSize + 1;
        OpenMap(firstOfLand);
        StartAgain();
        Assert.InRange(TopOfPin(), 0, Stage.View.HalfHeight);
    }

    [Fact]
    public void An_upright_window_that_is_dragged_to_a_square_keeps_the_players_pin()
    {
        // No level of the road stands higher than the last one of a block.
        OpenMap(BlockSize);
        StartAgain();
        ToMap();
        // From 640 to 1136 there are 16 steps of 31, so the last size is exactly the square.
        for (var width = 640; width <= 1136; width += 31)
        {
            Stage.View.Resize(width, 1136);
            Stage.Step();
        }

        // The pin's upper edge must lie in the upper half: more than HalfHeight would mean that it
        // is cut off.
        Assert.InRange(TopOfPin(), 0, Stage.View.HalfHeight);
    }

    /// <summary>0 is the middle of the window.</summary>
    private static float TopOfPin()
    {
        var pin = Map.PlayerPin!.Object.Require("Content");
        return pin.ToWorld(new(0, pin.Rect!.Max.Y, 0)).Y;
    }

    /// <summary>Wins a level at which the pin stands.</summary>
    private void WinLevelWithPin(int level)
    {
        OpenMap(level);
        Map.RestartReturn();
        Until(() => Map.PlayerPin!.IsAt(Button(level)!));
        StartLevel();
        Win(stars: 2, score: 100);
    }
}
