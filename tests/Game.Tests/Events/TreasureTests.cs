/*
 * Checks two kinds of windows that pay at a press: the treasure of a finished land, and the gift
 * at the start of certain levels. The tests open the map first, bring up the window through the
 * treasure's handler, by playing, or by spawning it, and then press its buttons. They compare what
 * the profile and the settings hold afterwards, often a second time once the windows are shut, so
 * that a late payment is noticed.
 */
using Pelloria.Engine;
using Pelloria.Game.Tests.Level.Windows;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Gifts that a window pays at the press of its button: once, together with the mark that they were given.</summary>
public sealed class TreasureTests : WindowPlayTest
{
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_treasure_is_claimed_once_and_waits_for_a_connection(bool isOnline, int rockets)
    {
        OpenMap(41);
        Online.Switches.Offline = !isOnline;
        Stage.Run(1);
        // An event that has begun puts its boxes on the map.
        Until(() => InputController.canInput);
        var treasure = Stage.Root.GetAllBelow<EpisodeTreasure>(true).Find(one => one.Episode == 1)!;
        // Calls the handler itself, so the treasure need not lie in view for a tap.
        treasure.OnTreasurePressed(treasure.Object.Require<Button>());
        Until(() => Top == nameof(coinCollectAnimation) && Window.Require("Window/btn-claim").ActiveInTree);
        Tap("btn-claim");
        // Prize and mark are compared as a pair, (1, 1) online and (0, 0) offline. A mark without
        // the prize would lose the treasure, and a prize without the mark would give it again.
        Assert.Equal((rockets, rockets), (UserProfile.instance.GetPowerCount(PowerIds.RocketPop), Settings.GetInt("EpisdoeCompleteReward_1")));
        if (!isOnline)
        {
            // Offline, the press leads to a message, and its OK leads back to the claim window.
            // That one can still be closed with nothing taken.
            Until(() => Top == "CommonPopup_episodeclaim");
            Tap("btn-ok");
            Until(() => Top == nameof(coinCollectAnimation));
            Tap("btn-close");
        }
        else
        {
            // The land behind it is worth a word.
            Until(() => Top == "EpisodeUnlockPopup");
            Stage.Run(1);
            Assert.Equal("Frosting Rainbow", Window.Require("MainContent/Banner_2/text").Require<TextView>().Text);
            Tap("btn-close");
        }

        Until(() => Top == "EpisodeScreen");
        Stage.Run(2);
        Assert.Equal(("EpisodeScreen", rockets), (Top, UserProfile.instance.GetPowerCount(PowerIds.RocketPop)));
    }

    [Fact]
    public void Won_rewards_stay_in_their_row_when_the_window_turns()
    {
        // Starts wide, so that the first size in the loop below really turns the window upright
        // and the second turns it back.
        View = (1280, 800);
        OpenMap(41);
        Until(() => InputController.canInput);
        var treasure = Stage.Root.GetAllBelow<EpisodeTreasure>(true).Find(one => one.Episode == 1)!;
        treasure.OnTreasurePressed(treasure.Object.Require<Button>());
        Until(() => Top == nameof(coinCollectAnimation) && Window.Require("Window/btn-claim").ActiveInTree);
        // Once while they still fly, and once when they have landed.
        foreach (var (width, height) in new[] { (640, 1136), (1280, 800) })
        {
            Stage.View.Resize(width, height);
            Stage.Run(2);
            var row = Window.Require("Window/rewards");
            // The "or" belongs to the pattern, so the scale is asked of both pictures. It leaves
            // out those shrunk to nothing.
            var shown = Window.GetAllBelow<ImageView>().Where(view => view.Sprite is "power-9" or "power-2" && view.Object.WorldScale.X > 0).ToList();
            Assert.Equal(2, shown.Count);
            // What remains are pictures that hang elsewhere than below the row. Such a picture
            // would not follow the row when the window changes its size.
            Assert.Empty(shown.Except(row.GetAllBelow<ImageView>()));
        }
    }

    /// <summary>
    /// The rows fit forty levels a land: level 81 lies just behind land 2, and level 401 just
    /// behind land 10. The last value marks the rows whose treasure is the nearest one behind the
    /// player, and just there its place on the screen is checked.
    /// </summary>
    [Theory]
    [InlineData(42, 1, false)]
    [InlineData(81, 1, false)]
    [InlineData(81, 2, true)]
    [InlineData(401, 10, true)]
    public void A_treasure_shines_until_it_is_taken_and_there_is_one_for_each_land(int level, int episode, bool isFirst)
    {
        OpenMap(level);
        EpisodeScrollManager.Instance!.setEpisodeforLevel(level, true, true);
        var road = EpisodeScrollManager.Instance!;
        // Syncs repeatedly because a sync that adds a box without looking for the present one
        // would leave two for the same land, which the count of distinct lands below reveals.
        for (var look = 0; look < 3; look++) road.SyncMapProgress(true);
        List<EpisodeTreasure> all = road.Object.GetAllBelow<EpisodeTreasure>(true);
        Assert.Equal(all.Count, all.Select(one => one.Episode).Distinct().Count());
        var treasure = all.Find(one => one.Episode == episode)!;
        Assert.True(treasure.Object.Require("shine").ActiveSelf);
        Stage.Run(1);
        var place = Stage.View.ToPixel(new System.Numerics.Vector2(treasure.Object.Position.X, treasure.Object.Position.Y)).Y;
        // Clear of the play button, which would take the tap.
        if (isFirst) Assert.InRange(place, 250, 1000);
        // The bound of Newest is needed for the row of level 81 and land 1: there the treasure of
        // land 2 shines too, as the next row demands, and must not count as wrong.
        Assert.DoesNotContain(all, one => one.Episode > episode && one.Episode >= EpisodeTreasure.Newest && one.Object.Require("shine").ActiveSelf);
        // Writes the mark without claiming, so the shine must go out because of the stored setting
        // alone, once the treasures are refreshed.
        Settings.SetInt(EpisodeCompleteRewards.TakenKey(episode), 1);
        EpisodeTreasure.RefreshAll();
        Assert.False(treasure.Object.Require("shine").ActiveSelf);
    }

    [Fact]
    public void The_first_level_with_a_review_begins_with_a_gift_and_goes_on()
    {
        // No coins at the start, so the 20 at the end can come from the gift alone.
        OpenMap(13, coins: 0);
        Constants.showHelp = true;
        OpenLevelWindow();
        Tap("btn-play");
        // The lesson of the level comes first.
        Until(() => Stage.FindFirst<ReadHelp>() != null);
        Stage.Run(3);
        // The gift must wait while the lesson is open. It may come up only after the lesson has
        // been finished below.
        Assert.Equal("GamePlay", Top);
        Stage.FindFirst<ReadHelp>()!.finishThisHelp();
        Until(() => Top == nameof(InGameReviewRewards), 6);
        Tap("btn-claim");
        Stage.Run(3);
        Tap("btn-great");
        Until(() => Top == "GamePlay" && InputController.canInput);
        Assert.Equal(("GamePlay", 20, false), (Top, UserProfile.CurrencyBalance, Screen.isGamePaused));
    }

    /// <summary>
    /// Level 13 gives coins alone, level 20 gives nothing, and level 48 gives coins and a bomb.
    /// </summary>
    [Theory]
    [InlineData(13, 20, 0)]
    [InlineData(20, 0, 0)]
    [InlineData(48, 20, 1)]
    public void The_gift_at_the_start_of_a_level_comes_once(int level, int coins, int bombs)
    {
        OpenMap(level, coins: 0);
        UserProfile.instance.SetPowerCount(PowerIds.Bomb, 0, false);
        Assert.Equal(coins > 0, InGameReviewRewards.IsDue);
        // Spawned even where no gift is due, so for level 20 the press must pay nothing.
        StackManager.instance.SpawnUIScreen(nameof(InGameReviewRewards), false);
        Tap("btn-claim");
        Assert.Equal((coins, bombs, false), (UserProfile.CurrencyBalance, UserProfile.instance.GetPowerCount(PowerIds.Bomb), InGameReviewRewards.IsDue));
        Stage.Run(3);
        // Side by side.
        var cards = Window.Require("Window/prizes").Children.Where(card => card.ActiveSelf).Select(card => card.AnchoredPosition.X).Order().ToList();
        // One card for coins of any amount and one for the bomb: 1 + 0 at level 13, 0 + 0 at level
        // 20, 1 + 1 at level 48.
        Assert.Equal(Math.Sign(coins) + bombs, cards.Count);
        // The distance is asked just when there are exactly two cards. The positions are sorted,
        // so right minus left cannot be negative.
        Assert.True(cards is not [var left, var right] || right - left > 120);
        Tap("btn-great");
        Until(() => Top == "EpisodeScreen");
        Assert.Equal(coins, UserProfile.CurrencyBalance);
    }
}
