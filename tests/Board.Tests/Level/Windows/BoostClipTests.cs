/*
 * Plays the window before a level on a simulated stage and follows a clip from its button to the
 * boost it brings. PrepareClip sets how the clip will end, so it comes before the window is opened
 * and btn-video is tapped. A watched clip leads through the reward window into the level, and the
 * tests read the outcome from the free counts of the offered boosts, the lives and the name of the
 * top screen.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>Before a level the player can watch a clip for a boost.</summary>
public sealed class BoostClipTests : WindowPlayTest
{
    /// <summary>
    /// Whoever plays an old level again knows the window already, and at level 7 the boosts themselves are explained.
    /// </summary>
    [Theory]
    [InlineData(12, 12, true)]
    [InlineData(12, 11, false)]
    [InlineData(7, 7, false)]
    public void The_gift_beside_play_is_explained_once_on_the_newest_level(int newest, int level, bool isExplained)
    {
        OpenMap(newest);
        // Without the stored mark the explanation counts as unseen, so the row with 12 and 12 can
        // expect it.
        Settings.Delete(BoostClipHelp.ShownKey);
        PrepareClip(isWatched: true);
        OpenLevelWindow(level);
        Stage.Run(1);
        Assert.Equal(isExplained, Boosts.VideoHelp!.ActiveSelf);
        if (!isExplained)
            return;
        Until(() => InputController.IsInputEnabled);
        // The press closes the explanation, and not the button below it.
        new SimplePlayer(Stage, Stage.Random).Press("btn-play");
        Stage.Run(0.5f);
        Assert.False(Boosts.VideoHelp.ActiveSelf);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        // The same level is opened again, and only the remembered first showing can keep the
        // explanation away now.
        OpenLevelWindow(level);
        Stage.Run(1);
        Assert.False(Boosts.VideoHelp.ActiveSelf);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_clip_brings_a_boost_and_starts_the_level_once(bool isWatched)
    {
        OpenMap(12);
        PrepareClip(isWatched);
        OpenLevelWindow();
        // A clip that was asked for elsewhere brings nothing here.
        AdMobController.Instance.ShowClip(AdMobController.AdPlacement.FreeCoins);
        Stage.Run(4);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Tap("btn-video");
        Stage.Run(2);
        Assert.Equal(isWatched ? "BoostVideoReward" : ScreenNames.BoostScreen, Top);
        // The sum over the offered boosts leaves open which of them the clip brings.
        Assert.Equal(isWatched ? 1 : 0, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
        if (!isWatched)
            return;
        // There is no way to refuse it.
        Assert.Equal("btn-ok", Window.GetAllInChildren<Button>().Single().Object.Name);
        ScreenStack.Instance.RequestCloseTop();
        // Closing the reward window is enough to start the level; nobody taps btn-play.
        Until(() => LevelController.Instance != null);
        Stage.Run(2);
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);
        Assert.Single(LevelController.Instance!.OfferedBoosts, power => power.IsFree);
    }

    [Fact]
    public void A_tap_on_play_as_soon_as_the_clip_has_gone_costs_no_second_life()
    {
        OpenMap(12);
        PrepareClip(isWatched: true);
        // With no forced result a real ClipScreen opens, whose end the test can wait for.
        Online.Switches.ForcedClipResult = null;
        OpenLevelWindow();
        Tap("btn-video");
        Until(() => ServiceWindow.Newest is ClipScreen);
        Until(() => ServiceWindow.Newest == null);
        new SimplePlayer(Stage, Stage.Random).Press("btn-play");
        Stage.Run(1);
        Tap("btn-ok");
        WaitForBoard();
        // Both the early press and btn-ok could start the level, but only one life may be gone.
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);
    }

    [Fact]
    public void A_boost_for_a_clip_is_not_lost_when_the_game_is_closed_before_the_level()
    {
        OpenMap(12);
        PrepareClip(isWatched: true);
        OpenLevelWindow();
        Tap("btn-video");
        Until(() => Top == "BoostVideoReward");
        // The restart comes before btn-ok is tapped, so the boost has to come back from what was
        // stored.
        StartAgain();
        UserProfile.SetCurrentLevel(12);
        OpenLevelWindow();
        Assert.Equal(1, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
    }
}
