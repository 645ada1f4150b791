using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>
/// Gifts and prizes fly to their place on the screen. They are stored before that, in case the game is closed.
/// </summary>
public sealed class ClosedEarlyTests : WindowPlayTest
{
    private readonly StubFriends network = new() { LosesDeletions = true };

    /// <summary>All that a prize may change.</summary>
    private static string Stock
    {
        get
        {
            var powers = string.Join(' ', Enumerable.Range(1, 20).Select(OwnedPowers.CountOf));
            var endlessUntil = Settings.GetText(InfiniteLives.EndKey);
            return $"{Wallet.Balance} coins, {Lives.LivesCount} lives until {endlessUntil}, powers {powers}";
        }
    }

    /// <summary>
    /// Logs in, to see what friends have sent, and whether the gift at the start of a level still waits.
    /// </summary>
    private (int Sent, bool IsGiftDue) FetchWaitingGifts()
    {
        Online.Current.Services.Friends = network;
        FacebookManager.Instance.Login();
        Stage.Run(1);
        return (FacebookManager.Instance.Inbox.Requests.Count, ReviewGift.IsDue);
    }

    /// <param name="button">Pays what the window promises.</param>
    /// <param name="isOffline">The network is lost meanwhile.</param>
    /// <param name="sent">Gifts of friends that still wait afterwards.</param>
    /// <param name="isGiftDue">The gift at the start of a level still waits, too.</param>
    [Theory]
    [InlineData("Life-Refill", "btn-reload", true, 1, true)]
    [InlineData("InGameReviewRewards", "btn-claim", true, 1, false)]
    [InlineData(nameof(DailyRewards), "Card-1", true, 1, true)]
    [InlineData(nameof(DailyRewards), "btn-doubleRewards", false, 1, true)]
    [InlineData("Facebook-Inbox", "btn-accept", false, 0, true)]
    public void A_game_closed_while_a_prize_flies_has_paid_it_once(
        string window,
        string button,
        bool isOffline,
        int sent,
        bool isGiftDue
    )
    {
        OpenMap(new RemoteConfig().SecondReviewLevel, coins: 50, lives: 2);
        network.PlayersFriends.Add(new Person("200", "Mia", "neighbour-2"));
        network.ReceivedRequests.Add(new("a", network.PlayersFriends[0], FriendRequestKind.Life));
        Assert.Equal((1, true), FetchWaitingGifts());

        PrepareClip(isWatched: true);
        ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
        Online.Switches.IsOffline = isOffline;
        if (button == "btn-doubleRewards")
        {
            Tap("Card-2");
            Stage.Run(3);
        }

        var before = Stock;
        Tap(button);
        Until(() => Stock != before, 3);
        var after = Stock;

        StartAgain();
        Assert.Equal(after, Stock);
        Assert.Equal((sent, isGiftDue), FetchWaitingGifts());
        Assert.Equal(after, Stock);
    }
}
