using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What the makers learn of the offers that a player was shown, if the player allows it.</summary>
public sealed class OfferReportTests : PersonalOfferTest
{
    private const string Choices = "PL_ConditionalOffersData";

    /// <param name="daysSince">Days since the last report; null if there was none.</param>
    /// <param name="mayMeasure">The player allows the makers to learn from their data.</param>
    [Theory]
    [InlineData(null, true, true)]
    [InlineData(13, true, false)]
    [InlineData(15, true, true)]
    [InlineData(null, false, false)]
    public void Why_an_offer_was_chosen_is_told_only_with_a_yes_and_once_in_two_weeks(
        int? daysSince,
        bool mayMeasure,
        bool isTold
    )
    {
        PlayOffers();
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = mayMeasure };

        // The row's own date counts: its place is that of the day on which the offer is given.
        if (daysSince is { } days)
            Put(Choices, new Row { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = DayBefore(days) });
        CloudOffer.Current.Restore(0, daysSince is { } since ? DayBefore(since) : "NA");

        OfferChoiceReport.Send(OfferChoice.From([1.99f])!);
        Stage.Run(0.3f);
        var today = RowsOf(Choices).SingleOrDefault(row => row.Text("OfferDate") == DayBefore(0));
        Assert.Equal(isTold, today is not null);
        if (today is null)
            return;

        // The player has bought once, for $1.99.
        Assert.Equal(("1.99", 1), (today["Max_IAP"].Text, today.Number("TotalPurchases")));
        Assert.Equal((OfferId, "1-1"), (today.Number("Offer_Id"), today.Text("Condition_Id")));
        Assert.Equal(("Yes", "Yes"), (today.Text("MaxIAPInLastTransactions"), today.Text("OfferGiven")));
    }

    private string DayBefore(int days) =>
        Time.UtcNow.AddDays(-days).ToString("yyyy-MM-dd", System.Globalization.CultureInfo.InvariantCulture);

    [Fact]
    public void A_starter_pack_that_was_shown_has_a_row()
    {
        PlayOffers();
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };
        var oneInTheAfternoon = Time.UtcNow.Date.AddDays(1).AddHours(13);
        Time.Advance((oneInTheAfternoon - Time.UtcNow).TotalSeconds);
        StarterPackRotation.CountShow();
        StarterPackReport.Send("coin1", hasBought: true);
        Stage.Run(0.1f);

        var row = RowsOf("PL_StarterOffersData").Single();
        Assert.Equal((1, "coin1"), (row.Number("PopupViewed"), row.Text("OfferType")));
        Assert.Equal(1, row.Number("PurchaseStatus"));
        Assert.Equal((1, 0), (row.Number("LastUnlockedLevel"), row.Number("LastLevelRetry")));
        // Reports count the hours from 1 to 12.
        Assert.EndsWith(" 01:00:00", row.Text("OfferPurchaseDate"));
    }
}
