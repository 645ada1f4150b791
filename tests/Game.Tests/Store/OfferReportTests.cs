using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>What the makers learn of the offers that a player was shown, if the player allows it.</summary>
public sealed class OfferReportTests : PersonalOfferTest
{
    /// <param name="daysSince">Days since it was told last; 0 if it never was.</param>
    /// <param name="mayMeasure">The player allows the makers to learn from their data.</param>
    /// <param name="expected">What today's row says: see the columns below.</param>
    [Theory]
    [InlineData(0, true, "14 1.99 1 1-1 Yes Yes")]
    [InlineData(13, true, "none")]
    [InlineData(15, true, "14 1.99 1 1-1 Yes Yes")]
    [InlineData(0, false, "none")]
    public void Why_it_was_chosen_is_told_only_with_a_yes_and_once_in_two_weeks(
        int daysSince,
        bool mayMeasure,
        string expected
    )
    {
        PlayOffers();
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = mayMeasure };

        // The row's own date counts: its place is that of the day on which the offer is given.
        const string table = "PL_ConditionalOffersData";
        if (daysSince > 0)
            Put(table, new Row { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = DayBefore(daysSince) });
        CloudOffer.Own.Restore(0, daysSince > 0 ? DayBefore(daysSince) : "NA");

        OfferChoiceReport.Send(OfferChoice.From([1.99f])!);
        Stage.Run(0.3f);
        string[] columns =
        [
            "Offer_Id",
            "Max_IAP",
            "TotalPurchases",
            "Condition_Id",
            "MaxIAPInLastTransactions",
            "OfferGiven",
        ];
        var today = RowsOf(table).SingleOrDefault(row => row.Text("OfferDate") == DayBefore(0));
        Assert.Equal(expected, today is null ? "none" : string.Join(' ', columns.Select(name => today[name].Text)));

        string DayBefore(int days) =>
            Time.UtcNow.AddDays(-days).ToString("yyyy-MM-dd", System.Globalization.CultureInfo.InvariantCulture);
    }

    [Fact]
    public void A_starter_pack_that_was_shown_has_a_row()
    {
        PlayOffers();
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };
        var oneInTheNight = Time.UtcNow.Date.AddDays(1).AddHours(13);
        Time.Advance((oneInTheNight - Time.UtcNow).TotalSeconds);
        StarterPackTurns.CountShow();
        StarterPackReport.Send("coin1", hasBought: true);
        Stage.Run(0.1f);

        var row = RowsOf("PL_StarterOffersData").Single();
        Assert.Equal((1, "coin1"), (row.Number("PopupViewed"), row.Text("OfferType")));
        Assert.Equal(1, row.Number("PurchaseStatus"));
        Assert.Equal((1, 0), (row.Number("LastUnlockedLevel"), row.Number("LastLevelRetry")));
        Assert.EndsWith(" 01:00:00", row.Text("OfferPurchaseDate"));
    }
}
