using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>
/// The offer made to one player is announced, sold for some hours, and then over, whatever happens to the clocks, to
/// the network and to the game meanwhile. The next one begins two weeks later.
/// </summary>
public sealed class PersonalOfferTests : PersonalOfferTest
{
    private static double HoursLeft => Math.Round(OfferClock.Instance.RemainingTime / Hour, 2);

    [Fact]
    public void A_buyer_gets_an_offer_that_is_announced_sold_and_over_for_two_weeks()
    {
        PlayOffers();
        Assert.Equal("", TakeEvents());
        AddPurchase(Jar);
        Sync();
        Assert.Equal(("announced", CountdownHours), (TakeEvents(), HoursLeft));
        Assert.Equal(OfferId, OwnRow.Number("UserOfferId"));
        Assert.Equal(OfferId, PlayerOffer.Number("OfferId"));
        // The new row has counters that begin at 0, and the mark of all rows that the game writes itself.
        Assert.Equal(0, PlayerOffer.Number("ShopVisit"));
        Assert.Equal(1, PlayerOffer.Number("OfferByModule"));
        var start = WorldTime.Write(Time.UtcNow.AddHours(CountdownHours));
        var minute = "2026-01-05 10:00".Length;
        Assert.Equal(start[..minute], PlayerOffer.Text("OfferStartDate")[..minute]);

        PlayOffers(after: Hour);
        Assert.Equal(("announced", 1), (TakeEvents(), HoursLeft));

        // Whoever sets the clock ahead waits all the same.
        Time.SetDeviceTime(Time.UtcNow.AddDays(1));
        Stage.Run(2);
        Assert.Equal(("", 1), (TakeEvents(), HoursLeft));
        Time.SetDeviceTime(Time.UtcNow.AddDays(-1));

        // The announced hour comes: the announcement is over, and the sale begins.
        Time.Advance(Hour);
        Stage.Run(2);
        Assert.Equal(("over sold", SaleHours), (TakeEvents(), HoursLeft));
        Assert.True(Offer.IsOfferOnSale);
        // No one-time offer runs beside it.
        Assert.Equal((int)OneTimeOfferGroup.Payers, Settings.GetInt("offerFinishedFor"));

        PlayOffers(after: 23 * Hour);
        Assert.Equal(("sold", 1), (TakeEvents(), HoursLeft));

        Time.Advance(Hour);
        Stage.Run(1.2f);
        Assert.Equal("over", TakeEvents());
        ProfileUpload.Update();
        Stage.Run(0.1f);
        Assert.Equal(EndedOfferId, OwnRow.Number("UserOfferId"));

        // The next offer comes two weeks after this one.
        PlayOffers(after: 12 * Day);
        Assert.Equal("", TakeEvents());
        PlayOffers(after: 2 * Day);
        Assert.Equal("announced", TakeEvents());
    }

    /// <summary>A network that comes and goes brings one synchronisation after the other.</summary>
    [Fact]
    public void It_is_announced_once_a_session()
    {
        PlayOffers();
        GiveOffer();
        for (var time = 0; time < 3; time++)
            Sync();
        Assert.Equal("announced", TakeEvents());

        CloudGateway.Instance.CatchUp.BeginSession();
        for (var time = 0; time < 3; time++)
            Sync();
        Assert.Equal("announced", TakeEvents());
    }

    /// <summary>By the stored start the sale is over already when the machine wakes up.</summary>
    [Fact]
    public void Whoever_sleeps_through_the_announcement_has_the_whole_sale()
    {
        PlayOffers();
        GiveOffer();

        Stage.AdvanceRealTime(30 * Hour);
        Stage.Run(0.7f);
        Assert.Equal(("announced over sold", SaleHours), (TakeEvents(), HoursLeft));
        Assert.True(Offer.IsOfferOnSale);

        Time.Advance(Hour);
        Sync();
        Assert.DoesNotContain("over", TakeEvents());
        Assert.True(Offer.IsOfferOnSale);
        Assert.Equal(SaleHours - 1, HoursLeft);

        Time.Advance(23 * Hour);
        Stage.Run(1.2f);
        Assert.Equal("over", TakeEvents());
    }

    [Fact]
    public void An_offer_without_a_countdown_is_sold_at_once()
    {
        PlayOffers();
        ChangeOffer("CountdownHours", 0);
        GiveOffer();
        Assert.Equal(("sold", SaleHours), (TakeEvents(), HoursLeft));
        Assert.Equal(OfferId, OwnRow.Number("UserOfferId"));
    }

    [Fact]
    public void Without_the_makers_clock_it_waits_for_the_next_start()
    {
        PlayOffers();
        Online.Switches.FailuresLeft = 1;
        Online.Switches.FailureFilter = "the time";
        CloudOffer.Grant(OfferId);
        Stage.Run(0.5f);
        Assert.Equal("", TakeEvents());
        Assert.True(CloudOffer.Current.IsRunning);

        ProfileUpload.Update();
        Stage.Run(0.1f);
        PlayOffers();
        Assert.Equal("announced", TakeEvents());
    }

    /// <summary>
    /// It is ten o'clock on the 5th of January. The offer is sold for a day from its stored start on.
    /// </summary>
    [Theory]
    [InlineData("2026-01-05 11:00:00", "announced")]
    [InlineData("2026-01-05 09:00:00", "sold")]
    [InlineData("01/05/2026 09:00:00", "sold")]
    [InlineData("2026-01-03 09:00:00", "over")]
    [InlineData("soon", "over")]
    [InlineData("0", "announced")]
    [InlineData("", "announced")]
    public void A_stored_start_says_how_far_it_has_come(string start, string expected)
    {
        PlayOffers();
        var now = new DateTime(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc);
        Time.Advance((now - Time.UtcNow).TotalSeconds);
        Put(
            OwnOffers,
            new Row
            {
                ["UniqueId"] = UserProfile.PlayerId,
                ["OfferDate"] = "2026-01-05",
                ["OfferStartDate"] = start,
                ["TotalSalePurchases"] = 0,
            }
        );
        GiveOffer();
        Assert.Equal(expected, TakeEvents());
    }

    [Fact]
    public void Who_logs_in_keeps_their_own()
    {
        PlayOffers();
        GiveOffer();
        PlayOffers(after: 3 * Hour);
        TakeEvents();

        // The same player logs in again.
        PlayerLoading.Load(UserProfile.PlayerId, 0);
        Sync();
        Assert.Equal("over sold", TakeEvents());
        Assert.True(Offer.IsOfferOnSale);
        Assert.Equal(OfferId, OwnRow.Number("UserOfferId"));
    }

    /// <summary>Purchases are counted over all players under the offer's number, as long as it is sold here.</summary>
    [Fact]
    public void One_that_another_device_has_closed_keeps_its_number()
    {
        PlayOffers();
        CloudOffer.Current.Restore(EndedOfferId, "2026-01-05");
        Assert.StartsWith($"Offer_{OfferId}_", CloudOffer.CountKey);
        Assert.Equal(EndedOfferId, CloudOffer.Current.StoredId);
    }
}
