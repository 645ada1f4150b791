/*
 * Plays levels at the borders of lands on the simulated stage and checks when the treasure window
 * opens, what it pays and what comes after it. Tests start with OpenMap, which sets the player's
 * newest level, and then either win a level through WinAndPress or press a treasure on the map
 * through OpenFirstTreasure. ClaimAndCloseWindows then plays the patient player and returns the
 * windows it met as one string, so the order of windows is checked together with their names.
 * Whether a treasure is still due is read from EpisodeRewards, whose taken mark lies in Settings.
 * Tests without a connection switch Online off before the claim, because the claim is what needs
 * it.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The treasure that waits behind the last level of each land (an episode of forty levels). A window pays it when its
/// button is pressed, once.
/// </summary>
public sealed class TreasureTests : WindowPlayTest
{
    /// <summary>
    /// These are compared with Top and joined with blanks into the expected strings, so they must
    /// match the screen names exactly.
    /// </summary>
    private const string TreasureWindow = "coinCollectAnimation",
        NextLandWindow = "EpisodeUnlockPopup";

    /// <summary>
    /// A land has forty levels, so a player whose newest level is 40 has yet to finish the first
    /// land, and one at 41 has its treasure waiting.
    /// </summary>
    private const int LastOfFirstLand = 40;

    /// <param name="level">The one that the player wins.</param>
    /// <param name="button">Of the level's result: "btn-next" leads to the window of the next level.</param>
    /// <param name="seen">The windows that follow.</param>
    [Theory]
    [InlineData(LastOfFirstLand, "btn-next", $"{TreasureWindow} {NextLandWindow} {ScreenNames.BoostScreen}")]
    [InlineData(LastOfFirstLand, "btn-close", $"{TreasureWindow} {NextLandWindow}")]
    [InlineData(LastOfFirstLand - 1, "btn-next", ScreenNames.BoostScreen)]
    public void The_treasure_of_a_land_opens_once_its_last_level_is_won_then_the_next_land(
        int level,
        string button,
        string seen
    )
    {
        OpenMap(level);
        WinAndPress(button);
        Assert.Equal(seen, ClaimAndCloseWindows());
        // This holds for two reasons: after level 40 the treasure has been claimed, while after
        // level 39 the land is not finished yet.
        Assert.False(EpisodeRewards.IsClaimable(1));
    }

    [Fact]
    public void The_treasure_of_the_last_land_opens_although_no_land_follows()
    {
        OpenMap(LastEpisode.Level);
        WinAndPress("btn-done");
        // The result of the very last level is left with "btn-done". The treasure comes after the
        // notice that more levels will follow, and no window of a next land may appear.
        Assert.Equal($"ComingSoon {TreasureWindow}", ClaimAndCloseWindows());
        Assert.False(EpisodeRewards.IsClaimable(LastEpisode.Number));
    }

    [Fact]
    public void A_gift_box_on_the_last_level_of_a_land_opens_after_the_treasure()
    {
        OpenMap(LastOfFirstLand);
        // The box must lie on level 40 before that level is won, so that one win makes both the
        // treasure and the gift due.
        PlaceGiftBoxOnCurrentLevel();
        WinAndPress("btn-next");
        Assert.Equal(
            $"{TreasureWindow} {NextLandWindow} LevelGiftEventWinner {ScreenNames.BoostScreen}",
            ClaimAndCloseWindows()
        );
        Assert.False(EpisodeRewards.IsClaimable(1));
    }

    [Fact]
    public void A_treasure_that_was_taken_does_not_open_again()
    {
        OpenMap(LastOfFirstLand);
        // The mark is set by hand, as a claim would leave it. Otherwise the steps equal the first
        // case of the first test, so the mark alone keeps the two windows away.
        Settings.SetInt(EpisodeRewards.TakenKey(1), 1);
        WinAndPress("btn-next");
        Assert.Equal(ScreenNames.BoostScreen, ClaimAndCloseWindows());
        Assert.False(EpisodeRewards.IsClaimable(1));
    }

    [Fact]
    public void A_treasure_is_paid_once_and_the_next_land_is_shown()
    {
        OpenMap(LastOfFirstLand + 1);
        var (power, count) = PowerInFirstTreasure();
        // Counted before the claim, because the player may own some of this power already: the
        // claim must add exactly the treasure's count.
        var expected = OwnedPowers.CountOf(power) + count;
        // An event that has begun puts its boxes on the map.
        Until(() => InputController.IsInputEnabled);
        OpenFirstTreasure();
        Tap("btn-claim");
        Assert.Equal(expected, OwnedPowers.CountOf(power));
        Assert.Equal(1, Settings.GetInt(EpisodeRewards.TakenKey(1)));

        Until(() => Top == NextLandWindow);
        Stage.Run(1);
        Assert.Equal(Words.OfLand(2), Window.Require("MainContent/Banner_2/text").Require<TextView>().Text);
        Tap("btn-close");
        AssertMapStays();
        // Counted again after the next land was shown and the map has been quiet, so a second
        // payment that comes late would be noticed.
        Assert.Equal(expected, OwnedPowers.CountOf(power));
    }

    [Fact]
    public void A_treasure_waits_for_a_connection()
    {
        OpenMap(LastOfFirstLand + 1);
        var (power, _) = PowerInFirstTreasure();
        var before = OwnedPowers.CountOf(power);
        Online.Switches.IsOffline = true;
        Stage.Run(1);
        Until(() => InputController.IsInputEnabled);
        OpenFirstTreasure();
        Tap("btn-claim");
        Assert.Equal(before, OwnedPowers.CountOf(power));
        // Neither the power nor the mark may change. A mark without the payment would lose the
        // treasure for good.
        Assert.Equal(0, Settings.GetInt(EpisodeRewards.TakenKey(1)));

        Until(() => Top == "CommonPopup_episodeclaim");
        Tap("btn-ok");
        // Closing the message leads back to the treasure, which is still unpaid and has to be
        // closed by itself.
        Until(() => Top == TreasureWindow);
        Tap("btn-close");
        AssertMapStays();
        Assert.Equal(before, OwnedPowers.CountOf(power));
    }

    [Fact]
    public void A_treasure_that_cannot_be_claimed_without_a_connection_opens_once_there_is_one()
    {
        OpenMap(LastOfFirstLand);
        Online.Switches.IsOffline = true;
        WinAndPress("btn-next");
        // Without a connection the treasure is passed over silently: the player goes straight on
        // to the next level.
        Assert.Equal(ScreenNames.BoostScreen, ClaimAndCloseWindows());
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Online.Switches.IsOffline = false;
        WinAndPress("btn-close");
        Assert.Equal($"{TreasureWindow} {NextLandWindow}", ClaimAndCloseWindows());
    }

    [Fact]
    public void A_treasure_whose_connection_was_lost_before_it_was_claimed_opens_again()
    {
        OpenMap(LastOfFirstLand);
        WinAndPress("btn-close");
        // The connection must fail between the opening of the box and the claim. Cut earlier, the
        // window would not open by itself at all, as the test before this one shows.
        Until(() => Top == TreasureWindow && Window.Require("Window/btn-claim").ActiveInTree);
        Online.Switches.IsOffline = true;
        Tap("btn-claim");
        Until(() => Top == "CommonPopup_episodeclaim");
        Tap("btn-ok");
        Until(() => Top == TreasureWindow);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        Online.Switches.IsOffline = false;
        // The first win brings the treasure back and ClaimAndCloseWindows takes it, so the second
        // win must bring no window.
        foreach (var seen in new[] { $"{TreasureWindow} {NextLandWindow}", "" })
        {
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
            WinAndPress("btn-close");
            Assert.Equal(seen, ClaimAndCloseWindows());
        }
    }

    [Fact]
    public void A_player_who_hurries_on_to_the_next_level_finds_the_treasure_first()
    {
        OpenMap(LastOfFirstLand);
        var map = MapController.Instance!;
        map.RestartReturn();
        // The pin has to stand on level 40 first, so that the win sends it on a walk during which
        // the next level can be chosen.
        Until(() => map.PlayerPin!.IsAt(MapController.Instance!.FindLevelButton(LastOfFirstLand)!));
        WinAndPress("btn-close");
        // The pin is still on its way to the next level.
        Until(() => InputController.IsInputEnabled);
        MapScreen.Instance!.LevelOpener.SelectLevel(LastOfFirstLand + 1);
        // There is no waiting here: choosing the level must itself open the treasure, in place of
        // the level's window.
        Assert.Equal(TreasureWindow, Top);
        Assert.Equal($"{TreasureWindow} {NextLandWindow} {ScreenNames.BoostScreen}", ClaimAndCloseWindows());
        Assert.Equal(LastOfFirstLand + 1, UserProfile.CurrentLevel);
    }

    [Fact]
    public void A_treasure_waits_while_levels_of_an_event_are_shown()
    {
        OpenMap(LastOfFirstLand);
        WinAndPress("btn-close");
        BeginFiveLevels(90);
        TimedEvents.Instance.EnterTournament();
        // Drops what the map still had to tell after the win, so that the new return alone decides
        // what opens while the event's levels are shown.
        MapQueue.Clear();
        MapController.Instance!.RestartReturn();
        Assert.DoesNotContain(TreasureWindow, ClaimAndCloseWindows());
        // Proves that the player was still among the event's levels during the check above;
        // otherwise the missing treasure would mean nothing.
        Assert.NotEmpty(UserProfile.PlayedEventName);
        Until(() => InputController.IsInputEnabled);
        ScreenStack.Instance.RequestCloseTop();
        Assert.Equal($"{TreasureWindow} {NextLandWindow}", ClaimAndCloseWindows());
    }

    [Fact]
    public void A_treasure_that_was_not_claimed_before_the_game_was_closed_waits_on_the_road()
    {
        OpenMap(LastOfFirstLand);
        WinAndPress("btn-next");
        Until(() => Top == TreasureWindow);
        StartAgain();
        Assert.DoesNotContain(TreasureWindow, ClaimAndCloseWindows());
        // After a restart the treasure does not open by itself, but it is not lost either: it can
        // still be claimed from the map.
        Assert.True(EpisodeRewards.IsClaimable(1));
    }

    [Fact]
    public void Won_rewards_stay_in_their_row_when_the_window_turns()
    {
        View = (1280, 800);
        OpenMap(LastOfFirstLand + 1);
        Until(() => InputController.IsInputEnabled);
        OpenFirstTreasure();
        // Once while they still fly, and once when they have landed.
        foreach (var (width, height) in new[] { (640, 1136), (1280, 800) })
        {
            Stage.View.Resize(width, height);
            Stage.Run(2);
            var row = Window.Require("Window/rewards");
            // Each part of the treasure is drawn as "power-" and its id. As many of these pictures
            // must be visible as there are parts, and none may be outside the row, where a turn of
            // the window could leave one behind.
            var pictures = EpisodeRewards.Find(1).ConvertAll(part => $"power-{part.PowerId}");
            var shown = Window
                .GetAllInChildren<ImageView>()
                .Where(view => pictures.Contains(view.Sprite) && view.Object.WorldScale.X > 0)
                .ToList();
            Assert.Equal(pictures.Count, shown.Count);
            Assert.Empty(shown.Except(row.GetAllInChildren<ImageView>()));
        }
    }

    /// <param name="level">The player's newest one.</param>
    /// <param name="episode">Whose treasure is looked at.</param>
    /// <param name="isInView">The map opens with that treasure in the window.</param>
    [Theory]
    [InlineData(42, 1, false)]
    [InlineData(81, 1, false)]
    [InlineData(81, 2, true)]
    [InlineData(401, 10, true)]
    public void A_treasure_shines_until_it_is_taken_and_there_is_one_for_each_land(
        int level,
        int episode,
        bool isInView
    )
    {
        // The number of finished lands is (level - 1) / 40, rounded down: 1 for level 42, 2 for 81
        // and 10 for 401. With 81 the first treasure is out of view but must still shine.
        OpenMap(level);
        MapRoad.Instance!.DrawBlockOf(level);

        // However often the buttons are drawn, each land has one treasure.
        var road = MapRoad.Instance!;
        for (var look = 0; look < 3; look++)
            road.RedrawButtons(scrollsToPlayer: true);
        // A land drawn twice would give two entries with the same episode, and the distinct count
        // would fall below the full one.
        List<EpisodeTreasure> all = road.Object.GetAllInChildren<EpisodeTreasure>(true);
        Assert.Equal(all.Count, all.Select(one => one.Episode).Distinct().Count());
        var treasure = all.Find(one => one.Episode == episode)!;
        Assert.True(treasure.Object.Require("shine").ActiveSelf);
        Stage.Run(1);
        var place = treasure.Object.Position;
        var height = Stage.View.ToPixel(new System.Numerics.Vector2(place.X, place.Y)).Y;
        // Further down the play button would take the tap.
        if (isInView)
            Assert.InRange(height, 250, 1000);

        // Those of the lands ahead do not shine, nor does this one once it is taken.
        Assert.DoesNotContain(all, one =>
            one.Episode > episode && one.Episode >= ReachedEpisodes.Newest && one.Object.Require("shine").ActiveSelf
        );
        // Writing the mark does not change the picture on the map; RefreshAll makes the treasures
        // read it again.
        Settings.SetInt(EpisodeRewards.TakenKey(episode), 1);
        EpisodeTreasure.RefreshAll();
        Assert.False(treasure.Object.Require("shine").ActiveSelf);
    }

    /// <summary>One of the powers in the treasure of the first land, and how often it is there.</summary>
    private static (int Power, int Count) PowerInFirstTreasure()
    {
        // Takes the first part with an id below InfiniteLives, since the tests compare its count
        // with OwnedPowers.CountOf.
        var gift = EpisodeRewards.Find(1).Find(part => part.PowerId < EpisodeReward.InfiniteLives)!;
        return (gift.PowerId, gift.Count);
    }

    private void AssertMapStays()
    {
        // The first wait alone would pass in a short gap between two windows, so the map must
        // still be on top two seconds later.
        Until(() => Top == ScreenNames.Map);
        Stage.Run(2);
        Assert.Equal(ScreenNames.Map, Top);
    }

    /// <summary>Wins the current level, and presses a button of its result.</summary>
    private void WinAndPress(string button)
    {
        StartLevel();
        Win(stars: 2, score: 100);
        Tap(button);
        // Waits until the result has gone, or ClaimAndCloseWindows would list it as the first
        // window.
        Until(() => Top != nameof(LevelComplete));
    }

    /// <summary>
    /// Claims and closes whatever opens by itself, until the map has nothing left or the window of the next level
    /// opens.
    /// </summary>
    /// <returns>The names of the windows.</returns>
    private string ClaimAndCloseWindows()
    {
        List<string> seen = [];
        // Counts the seconds in which only the map was on top; any window sets it back to zero, so
        // five quiet seconds in a row end the loop. The window of the next level ends it at once
        // and stays open, but its name is already in the list.
        for (var quiet = 0f; quiet < 5 && Top != ScreenNames.BoostScreen; quiet += Clock.StepTime)
        {
            Stage.Step();
            if (Top == ScreenNames.Map)
                continue;
            // A window stays on top for many steps, so its name is added only if it differs from
            // the last one. The map is not listed.
            if (seen.LastOrDefault() != Top)
                seen.Add(Top);
            // While the box is still opening, or closing after the claim, neither branch acts: the
            // treasure is left to finish by itself and is not shut with the back key.
            if (Top == TreasureWindow && Window.Require("Window/btn-claim").ActiveInTree)
                Tap("btn-claim");
            else if (Top is not (TreasureWindow or ScreenNames.BoostScreen))
                ScreenStack.Instance.RequestCloseTop();
            quiet = 0;
        }

        return string.Join(' ', seen);
    }

    /// <summary>Taps the treasure on the map, and waits until the box is open.</summary>
    private void OpenFirstTreasure()
    {
        var treasure = Stage.Root.GetAllInChildren<EpisodeTreasure>(true).Find(one => one.Episode == 1)!;
        // Calls the handler directly, so the treasure need not be within view on the map.
        treasure.OnTreasurePressed(treasure.Object.Require<Button>());
        Until(() => Top == TreasureWindow && Window.Require("Window/btn-claim").ActiveInTree);
    }

    private void PlaceGiftBoxOnCurrentLevel()
    {
        var gifts = LevelGiftEventController.Instance;
        gifts.PlaceBoxes(
            new LevelGiftEventRow
            {
                WoodLevels = "0_0",
                SilverLevels = "7_10",
                GoldLevels = "15_18",
                Rewards = "Rainbow_1;Rainbow_1;Rainbow_1",
                EndDate = DateText.WriteForTables(((SteppedClock)Stage.DeviceClock).UtcNow.AddHours(50)),
            }
        );
        // Without this mark the event's own announcement could join the windows that the test
        // lists.
        StoredGiftEvent.MarkAnnounced();
        Stage.Run(2);
        ToMap();
    }
}
