/*
 * Follows a player with no lives from the level window to the life window and out again: by coins,
 * a clip, a new life or closing it. Most tests open the map with a chosen number of lives, ask for
 * a level, and then compare the window on top or the whole stack of open windows. The stack
 * matters because a life window left under the next one would not show in Top. The remaining tests
 * cover endless lives, a player whose lives are full, and asking friends.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// Without a life no level begins. The player can buy lives, get one for a clip, or wait, and then goes on to the
/// level.
/// </summary>
public sealed class LifeWindowTests : WindowPlayTest
{
    private const string LifeWindow = "Life-Refill";

    /// <summary>
    /// With 12 coins the refill leaves 12 - 12 = 0 and all lives. With 11 it is refused, so the 11
    /// coins and the 0 lives stay as they were.
    /// </summary>
    [Theory]
    [InlineData(12, 0, LifeController.MaxLivesCount)]
    [InlineData(11, 11, 0)]
    public void All_lives_cost_twelve_coins_and_lead_on_to_the_level(int coins, int coinsLeft, int lives)
    {
        OpenMap(12, coins, lives: 0);
        OpenLevelWindow();
        Assert.Equal(LifeWindow, Top);
        Tap("btn-reload");
        Stage.Run(1);
        if (coins < 12)
        {
            Assert.Equal(ScreenNames.ShopScreen, Top);
            // Leaving the shop without buying has to bring back the life window, not the map, so
            // the player can still choose another way.
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(2);
            Assert.Equal(LifeWindow, Top);
        }
        else
        {
            Until(() => Top == ScreenNames.BoostScreen, 5);
            Assert.Equal(
                [ScreenNames.Map, ScreenNames.BoostScreen],
                ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
            );
        }

        Assert.Equal((coinsLeft, lives), (Wallet.Balance, Lives.LivesCount));
    }

    [Fact]
    public void New_lives_lead_to_the_old_level_that_was_tapped()
    {
        // The map stands at level 12 but level 1 is tapped, so the two can be told apart: the
        // choice has to outlast the detour through the life window.
        OpenMap(12, lives: 0);
        OpenLevelWindow(1);
        Tap("btn-reload");
        Until(() => Top == ScreenNames.BoostScreen, 5);
        Assert.Equal(1, UserProfile.CurrentLevel);
    }

    [Theory]
    [InlineData(false, "MoreGames")]
    [InlineData(true, ScreenNames.Map)]
    public void A_player_who_has_to_wait_for_a_life_is_shown_other_games_unless_ads_were_removed(
        bool hasNoAds,
        string expected
    )
    {
        OpenMap(12, lives: 0);
        // Both cases wait for the pictures, so in the second one the removed ads, not a missing
        // picture, explain why the other games stay away.
        Until(() => GamePictureManager.Instance.HasAllPictures, 10);
        if (hasNoAds)
            AdRemoval.Grant();
        OpenLevelWindow();
        Tap("btn-close");
        Stage.Run(3);
        Assert.Equal(expected, Top);
    }

    [Fact]
    public void Endless_lives_go_on_after_a_restart()
    {
        OpenMap(13);
        // The time left after the restart may lie between 3600 - 120 = 3480 and 3600 seconds. The
        // allowance covers what passes during the start, and the upper bound shows that the hour
        // was not begun again with more.
        const int hour = 3600,
            longestStart = 120;
        RewardGiver.GiveInfiniteLives(hour);
        Stage.Run(2);
        StartAgain();
        Until(() => Top == ScreenNames.Map);
        Stage.Run(2);
        Assert.InRange(InfiniteLives.CheckTimeLeft(), hour - longestStart, hour);
    }

    [Fact]
    public void A_life_that_comes_by_waiting_opens_the_level()
    {
        OpenMap(12, lives: 0);
        OpenLevelWindow();
        // The life is added directly instead of waiting for it. The open window then has to lead
        // on without a tap.
        Lives.AddLives(1);
        Lives.NotifyLifeCount();
        Until(() => Top == ScreenNames.BoostScreen, 5);
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.BoostScreen],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
    }

    [Fact]
    public void A_life_for_a_clip_is_there_before_its_heart_has_landed()
    {
        OpenMap(12, lives: 0);
        PrepareClip(isWatched: true);
        OpenLevelWindow();
        Tap("btn-video");
        Until(() => Lives.LivesCount > 0);
        Assert.Equal(1, Lives.LivesCount);
        // The life already counts here, while the map's queue is still held and the reward is yet
        // to be shown.
        Assert.True(MapQueue.IsHeld);
        Stage.Run(0.5f);
        Assert.Equal("RewardsCommonPopup", Top);

        // The map's header counts the life when its heart lands there.
        var header = MapScreen.Instance!.Object.GetAllInChildren<LifePanel>()[0].LivesText!;
        Assert.Equal("0", header.Text);
        Until(() => header.Text == "1", 3);
        // The heart lands while the reward is still open; the level window comes only after that.
        Assert.Equal("RewardsCommonPopup", Top);
        Until(() => Top == ScreenNames.BoostScreen, 10);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(1, Lives.LivesCount);
        // After a restart the count is still 1: the life was stored, and showing the reward did
        // not add it twice.
        StartAgain();
        Assert.Equal(1, Lives.LivesCount);
    }

    /// <summary>The last life may go while the window is open.</summary>
    [Fact]
    public void Without_a_life_no_level_begins()
    {
        OpenMap(12, lives: 1);
        OpenLevelWindow();
        // The life goes after the level window has opened, so a check made only on opening would
        // miss it. The tap on play has to look again.
        Lives.TakeLife();
        Tap("btn-play");
        Stage.Run(2);
        // The life window lies directly on the map, so the level window has closed. No level was
        // created, and input is enabled again for the next tap.
        Assert.Equal([ScreenNames.Map, LifeWindow], ScreenStack.Instance.OpenScreens.Select(screen => screen.Name));
        Assert.True(LevelController.Instance == null && InputController.IsInputEnabled);
    }

    [Fact]
    public void A_player_who_has_all_lives_is_only_told_so()
    {
        OpenMap(12);
        // However often the player asks, one text says so, and fades.
        LifeWindows.Open(leadsToLevel: false);
        LifeWindows.Open(leadsToLevel: false);
        Stage.Run(0.5f);
        Assert.Equal(ScreenNames.Map, Top);
        // Two requests leave one text after half a second, and none once three more seconds have
        // passed.
        Assert.Single(MapScreen.Instance!.Object.GetAllInChildren<TextView>(), text =>
            text.Text == Words.Of("txt_livesFull")
        );
        Stage.Run(3);
        Assert.DoesNotContain(MapScreen.Instance!.Object.GetAllInChildren<TextView>(), text =>
            text.Text == Words.Of("txt_livesFull")
        );
    }

    [Fact]
    public void Whoever_asks_friends_for_lives_logs_in_first()
    {
        OpenMap(1);
        ScreenStack.Instance.OpenScreen("FullLifeScreen");
        Stage.Run(1);
        Tap("btn-ask");
        Stage.Run(2);
        // The login takes the place of the window that asked for it, which is no longer among the
        // open ones.
        Assert.Equal(
            [ScreenNames.Map, "Facebook-Connection"],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
    }
}
