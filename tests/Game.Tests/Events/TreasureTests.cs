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
        treasure.OnTreasurePressed(treasure.Object.Require<Button>());
        Until(() => Top == nameof(coinCollectAnimation) && Window.Require("Window/btn-claim").ActiveInTree);
        Tap("btn-claim");
        Assert.Equal((rockets, rockets), (UserProfile.instance.GetPowerCount(PowerIds.RocketPop), Settings.GetInt("EpisdoeCompleteReward_1")));
        if (!isOnline)
        {
            Until(() => Top == "CommonPopup_episodeclaim");
            Tap("btn-ok");
            Until(() => Top == nameof(coinCollectAnimation));
            Tap("btn-close");
        }

        Until(() => Top == "EpisodeScreen");
        Stage.Run(2);
        Assert.Equal(("EpisodeScreen", rockets), (Top, UserProfile.instance.GetPowerCount(PowerIds.RocketPop)));
    }

    [Fact]
    public void The_first_level_with_a_review_begins_with_a_gift_and_goes_on()
    {
        OpenMap(13, coins: 0);
        Constants.showHelp = true;
        OpenLevelWindow();
        Tap("btn-play");
        // The lesson of the level comes first.
        Until(() => Stage.FindFirst<ReadHelp>() != null);
        Stage.Run(3);
        Assert.Equal("GamePlay", Top);
        Stage.FindFirst<ReadHelp>()!.finishThisHelp();
        Until(() => Top == nameof(InGameReviewRewards), 6);
        Tap("btn-claim");
        Stage.Run(3);
        Tap("btn-great");
        Until(() => Top == "GamePlay" && InputController.canInput);
        Assert.Equal(("GamePlay", 20, false), (Top, UserProfile.CurrencyBalance, Screen.isGamePaused));
    }

    [Theory]
    [InlineData(13, 20, 0)]
    [InlineData(20, 0, 0)]
    [InlineData(48, 20, 1)]
    public void The_gift_at_the_start_of_a_level_comes_once(int level, int coins, int bombs)
    {
        OpenMap(level, coins: 0);
        UserProfile.instance.SetPowerCount(PowerIds.Bomb, 0, false);
        Assert.Equal(coins > 0, InGameReviewRewards.IsDue);
        StackManager.instance.SpawnUIScreen(nameof(InGameReviewRewards), false);
        Tap("btn-claim");
        Assert.Equal((coins, bombs, false), (UserProfile.CurrencyBalance, UserProfile.instance.GetPowerCount(PowerIds.Bomb), InGameReviewRewards.IsDue));
        Stage.Run(3);
        Tap("btn-great");
        Until(() => Top == "EpisodeScreen");
        Assert.Equal(coins, UserProfile.CurrencyBalance);
    }
}
