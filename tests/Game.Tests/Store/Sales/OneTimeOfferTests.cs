using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// The one-time offer, for players who come back, are stuck and have once been short of coins. It lasts two days.
/// </summary>
public sealed class OneTimeOfferTests : SaleTest
{
    private const string WindowName = "SuperSaleShopScreen";

    private static OneTimeOfferManager Offer => OneTimeOfferManager.Instance;

    /// <summary>Settings key: for which <see cref="OneTimeOfferGroup"/> the one-time offer is over.</summary>
    private const string EndedKey = "offerFinishedFor";

    /// <summary>
    /// Who has been short of something, comes back and is stuck gets an offer; its price depends on earlier purchases.
    /// </summary>
    /// <param name="purchases">How often the player has bought something.</param>
    /// <param name="wasShort">1 if they once had too few coins.</param>
    /// <param name="sessions">How often they have come back since.</param>
    /// <param name="tries">How often they have lost the newest level.</param>
    /// <param name="expected">For whom the offer runs.</param>
    [Theory]
    [InlineData(0, 1, 3, 3, OneTimeOfferGroup.NonPayers)]
    [InlineData(0, 0, 3, 3, OneTimeOfferGroup.Nobody)]
    [InlineData(0, 1, 2, 3, OneTimeOfferGroup.Nobody)]
    [InlineData(0, 1, 3, 2, OneTimeOfferGroup.Nobody)]
    [InlineData(1, 1, 4, 3, OneTimeOfferGroup.Nobody)]
    [InlineData(1, 1, 5, 3, OneTimeOfferGroup.Payers)]
    [InlineData(2, 1, 9, 9, OneTimeOfferGroup.Nobody)]
    public void It_begins_for_who_comes_back_is_stuck_and_was_once_short_of_coins(
        int purchases,
        int wasShort,
        int sessions,
        int tries,
        OneTimeOfferGroup expected
    )
    {
        const int level = 13;
        OpenMap(level);
        Settings.SetInt(ShopCounts.PurchasesKey, purchases);
        Settings.SetInt(OneTimeOfferRules.ShortageKey, wasShort);
        Settings.SetInt(OneTimeOfferSessions.CountKey, sessions);
        LevelRecords.Find(level, eventName: "")!.LevelRetry = tries;
        Offer.StartOrContinueOffer();
        Assert.Equal(expected, Offer.RunningGroup);
    }

    /// <summary>
    /// The machine sleeps at night while the game is open. The game notices only that the device's clock has gone on.
    /// Whoever was away for half an hour has come back, and so has whoever starts the game again.
    /// </summary>
    [Fact]
    public void Each_night_brings_it_nearer_also_if_nobody_leaves_the_game()
    {
        OpenMap(level: 13);
        Settings.SetInt(OneTimeOfferRules.ShortageKey, 1);
        Settings.SetInt(OneTimeOfferSessions.CountKey, 0);

        var clock = (SteppedClock)Stage.DeviceClock;
        foreach (var hours in new[] { 8, 9, 0.4, 7, 10 })
        {
            var morning = clock.UtcNow.AddHours(hours);
            clock.SetDeviceTime(morning);
            Stage.SetFocus(false);
            Stage.AdvanceRealTime(hours * Hour);
            // That has moved the clock on once more: it is set back to the morning.
            clock.SetDeviceTime(morning);
            Stage.SetFocus(true);
            Stage.Run(60);
        }

        Assert.Equal(4, Settings.GetInt(OneTimeOfferSessions.CountKey));
        StartAgain(() => clock.Advance(8 * Hour));
        Assert.Equal(5, Settings.GetInt(OneTimeOfferSessions.CountKey));
    }

    [Theory]
    [InlineData(0, "specialoffer02=$0.99", OneTimeOfferGroup.NonPayers)]
    [InlineData(1, "specialoffer01=$2.99", OneTimeOfferGroup.Payers)]
    public void It_is_bought_once_for_good(int purchases, string sold, OneTimeOfferGroup endedFor)
    {
        OpenOffer(purchases);
        Assert.Equal(sold, Sold);
        Tap("btn-buy");
        Until(() => Top == ScreenNames.PurchaseSuccess);
        Assert.Equal(CoinsAfterPurchase, Wallet.Balance);
        Assert.Equal(OneTimeOfferGroup.Nobody, Offer.RunningGroup);
        Assert.Equal((int)endedFor, Settings.GetInt(EndedKey));

        Offer.StartOffer(Offer.PlayerGroup);
        Assert.Equal(OneTimeOfferGroup.Nobody, Offer.RunningGroup);
    }

    [Theory]
    [InlineData((OneTimeOfferRecord.Hours - 1) * Hour, true)]
    [InlineData((OneTimeOfferRecord.Hours * Hour) + 1, false)]
    [InlineData(-10, false)]
    public void It_lasts_two_days_also_while_the_game_is_closed_and_not_with_a_clock_turned_back(
        double secondsAway,
        bool isRunning
    )
    {
        OpenOffer(purchases: 0);
        Stage.SetFocus(false);
        ((SteppedClock)Stage.DeviceClock).Advance(secondsAway);
        StartAgain();

        const OneTimeOfferGroup mine = OneTimeOfferGroup.NonPayers,
            nobody = OneTimeOfferGroup.Nobody;
        Assert.Equal(isRunning ? mine : nobody, Offer.RunningGroup);
        Assert.Equal((int)(isRunning ? nobody : mine), Settings.GetInt(EndedKey));
    }

    /// <summary>The purchase makes a payer of the player, and payers have an offer of their own.</summary>
    [Fact]
    public void Who_had_it_as_a_new_player_does_not_get_it_again_as_a_payer()
    {
        const int sessionsOfPayers = 5,
            tries = 3;
        OpenOffer(purchases: 0);
        Settings.SetInt(ShopCounts.PurchasesKey, 1);
        Settings.SetInt(OneTimeOfferSessions.CountKey, sessionsOfPayers);
        LevelRecords.Find(UserProfile.LastUnlockedLevel, eventName: "")!.LevelRetry = tries;

        // Only the clock goes on: the countdown would end the offer.
        ((SteppedClock)Stage.DeviceClock).Advance(49 * Hour);
        Offer.StartOrContinueOffer();
        Assert.Equal(OneTimeOfferGroup.Nobody, Offer.RunningGroup);
        Assert.Equal((int)OneTimeOfferGroup.NonPayers, Settings.GetInt(EndedKey));
    }

    [Fact]
    public void Its_window_closes_when_a_personal_offer_begins()
    {
        OpenOffer(purchases: 0);
        OfferController.Instance.MarkAsOnSale();
        Stage.Run(2);
        Assert.False(ScreenStack.Instance.IsScreenOpen(WindowName));
        // Over for payers means that no one-time offer comes any more, whoever buys what.
        Assert.Equal((int)OneTimeOfferGroup.Payers, Settings.GetInt(EndedKey));
    }

    /// <summary>Opens the window of the one-time offer for a player with so many purchases.</summary>
    private void OpenOffer(int purchases)
    {
        OpenMap();
        Settings.SetInt(OneTimeOfferRules.ShortageKey, 1);
        Settings.SetInt(ShopCounts.PurchasesKey, purchases);
        Offer.StartOffer(Offer.PlayerGroup);
        ScreenStack.Instance.OpenScreen(WindowName);
        Stage.Run(1);
    }
}
