using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Some levels begin with a gift, after which players are asked how they like the game. It comes once.
/// </summary>
public sealed class ReviewGiftTests : WindowPlayTest
{
    [Fact]
    public void The_first_level_with_a_review_begins_with_a_gift_and_goes_on()
    {
        OpenMap(13, coins: 0);
        FirebaseController.Instance.Config.FirstReviewGift = "Coin_20";
        GameSwitches.SetLessonsEnabled(true);
        OpenLevelWindow();
        Tap("btn-play");
        // The lesson of the level comes first.
        Until(() => Stage.FindFirst<LessonRunner>() != null);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Level, Top);
        Stage.FindFirst<LessonRunner>()!.FinishLesson();
        Until(() => Top == "InGameReviewRewards", 6);
        Tap("btn-claim");
        Stage.Run(3);
        Tap("btn-great");
        Until(() => Top == ScreenNames.Level && InputController.IsInputEnabled);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(20, Wallet.Balance);
        Assert.False(Screen.IsGamePaused);
    }

    /// <param name="coins">What the gift of the level holds.</param>
    /// <param name="bombs">Also of the gift.</param>
    /// <param name="cards">How many cards the window shows: one for each kind.</param>
    [Theory]
    [InlineData(13, 20, 0, 1)]
    [InlineData(48, 20, 1, 2)]
    // This level has none.
    [InlineData(20, 0, 0, 0)]
    public void The_gift_at_the_start_of_a_level_comes_once(int level, int coins, int bombs, int cards)
    {
        OpenMap(level, coins: 0);
        var remote = FirebaseController.Instance.Config;
        (remote.FirstReviewLevel, remote.FirstReviewGift) = (13, "Coin_20");
        (remote.SecondReviewLevel, remote.SecondReviewGift) = (48, "Coin_20,Bomb_1");
        OwnedPowers.SetCount(PowerIds.Bomb, 0);
        Assert.Equal(coins > 0, ReviewGift.IsDue);
        ScreenStack.Instance.OpenScreen("InGameReviewRewards");
        Tap("btn-claim");
        Assert.Equal(coins, Wallet.Balance);
        Assert.Equal(bombs, OwnedPowers.CountOf(PowerIds.Bomb));
        Assert.False(ReviewGift.IsDue);
        Stage.Run(3);

        // Two cards stand side by side.
        var places = Window
            .Require("Window/prizes")
            .Children.Where(card => card.ActiveSelf)
            .Select(card => card.AnchoredPosition.X)
            .Order()
            .ToList();
        Assert.Equal(cards, places.Count);
        if (cards == 2)
            Assert.True(places[1] - places[0] > 120);
        Tap("btn-great");
        Until(() => Top == ScreenNames.Map);
        Assert.Equal(coins, Wallet.Balance);
    }
}
