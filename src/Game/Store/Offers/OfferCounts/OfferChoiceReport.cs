using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reports to the makers why the player has got an offer or none, if the player allows analytics.</summary>
internal static class OfferChoiceReport
{
    private const string Table = "PL_ConditionalOffersData";

    /// <summary>
    /// Reports the choice of an offer, unless the report for the first day of the player's last offer is younger than
    /// <see cref="CloudOffer.DaysBetweenOffers"/>.
    /// </summary>
    internal static void Send(OfferChoice choice)
    {
        if (!AnalyticsReport.IsAllowed)
            return;
        // The date is a part of the key.
        CloudOffer.Current.SetDateIfMissing(CloudRow.Today);
        var key = CloudOffer.PlayerRowKey;
        Online.Send(
            "load the choice of an offer",
            services => services.Tables.Load(Table, key),
            DeviceHandover.OnlyForSamePlayer<Answer<Row?>>(answer =>
            {
                if (!answer.IsDone)
                    return;
                if (answer.Value is { } lastChoice && IsRecent(lastChoice))
                    ProfileUpload.Update();
                else
                    SaveIfTimeIsKnown(choice);
            })
        );
    }

    /// <summary>
    /// Nothing is saved if the makers' clock does not answer. The report has the device's date all the same.
    /// </summary>
    private static void SaveIfTimeIsKnown(OfferChoice choice) =>
        ServerTime.FetchIfReachable(DeviceHandover.OnlyForSamePlayer<DateTime>(_ => Save(choice)));

    private static bool IsRecent(Row choice)
    {
        var age = Clock.UtcNow - DateText.Read(choice.Text("OfferDate"));
        return age.TotalDays <= CloudOffer.DaysBetweenOffers;
    }

    private static void Save(OfferChoice choice)
    {
        // If only the last one or two purchases count, the makers get the number of all.
        var countToCheck = choice.LatestPercentage > 0 ? choice.LatestCount : choice.PurchaseCount;
        var row = new Row
        {
            ["UniqueId"] = UserProfile.PlayerId,
            ["OfferDate"] = CloudRow.Today,
            ["Offer_Id"] = choice.OfferId,
            ["Max_IAP"] = Value.Of(Math.Round(choice.HighestPrice, 2)),
            ["TotalPurchases"] = choice.PurchaseCount,
            ["TransactionsPercentage"] = choice.LatestPercentage,
            ["TransactionsToCheck"] = countToCheck,
            ["MaxIAPInLastTransactions"] = YesOrNo(choice.IsHighestAmongLatest),
            ["Condition_Id"] = choice.RuleName,
            ["AppVersion"] = BuildInfo.Version,
            ["Platform"] = BuildInfo.Platform,
            ["OfferGiven"] = YesOrNo(choice.OfferId > 0),
            // The same in all rows that the game writes.
            ["OfferByModule"] = 1,
        };
        Online.Send(
            "save the choice of an offer",
            services => services.Tables.Save(Table, row),
            answer =>
            {
                if (answer.IsDone)
                    ProfileUpload.Update();
            }
        );
    }

    private static string YesOrNo(bool yes) => yes ? "Yes" : "No";
}
