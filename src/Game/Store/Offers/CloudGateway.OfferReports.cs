using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Reports to the makers which offers the player got and bought, if the player allows analytics.</summary>
public sealed partial class CloudGateway
{
    private const string ChoiceTable = "PL_ConditionalOffersData";

    /// <summary>The window that sells the starter pack has closed.</summary>
    /// <param name="offerType">The product that the window sold, such as "coin1".</param>
    /// <param name="purchaseStatus">1 if the player has bought it, 0 if not.</param>
    public void ReportStarterPack(string offerType, int purchaseStatus)
    {
        if (!MayReport || WaitsForUser(() => ReportStarterPack(offerType, purchaseStatus)))
            return;
        Report(
            "PL_StarterOffersData",
            new Row
            {
                ["UniqueId"] = UserProfile.PlayerId,
                ["PopupViewed"] = StarterPackController.GetShowCount(),
                ["OfferType"] = offerType,
                ["Plateform"] = BuildInfo.Platform,
                ["SessionCount"] = SessionManager.Instance.SessionCount,
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["LastLevelRetry"] = UserProfile.Instance.LastLevelRetries,
                ["PlayingDay"] = PlayingDays.Count,
                ["OfferPurchaseDate"] = DateText.WriteForReports(Clock.Utc),
                ["AppVersion"] = BuildInfo.Version,
                ["PurchaseStatus"] = purchaseStatus,
            }
        );
    }

    /// <summary>
    /// Reports why the player has got an offer, unless the last report is younger than <see cref="OfferPause"/>, in
    /// days.
    /// </summary>
    public void ReportOfferChoice(OfferChoice choice)
    {
        if (!MayReport)
            return;
        OwnOffer.SetMissingDate(Today);
        var key = OwnOfferKey;
        Online.Ask(
            "load the choice of an offer",
            services => services.Tables.Load(ChoiceTable, key),
            answer =>
            {
                if (this == null || !answer.IsDone)
                    return;
                if (answer.Value is { } lastChoice && IsRecent(lastChoice))
                    UpdateProfile();
                else
                    SaveChoiceIfTimeIsKnown(choice);
            }
        );
    }

    /// <summary>The date of a report must be right, so nothing is saved if the makers' clock does not answer.</summary>
    private void SaveChoiceIfTimeIsKnown(OfferChoice choice) => AskOfferTime(_ => SaveChoice(choice));

    private static bool IsRecent(Row choice)
    {
        var age = Now - DateText.Read(choice.Text("OfferDate"));
        return age.TotalDays <= OfferPause;
    }

    private void SaveChoice(OfferChoice choice)
    {
        var row = new Row
        {
            ["UniqueId"] = UserProfile.PlayerId,
            ["OfferDate"] = Today,
            ["Offer_Id"] = choice.OfferId,
            ["Max_IAP"] = Value.Of(Math.Round(choice.Highest, 2)),
            ["TotalPurchases"] = choice.Count,
            ["TransactionsPercentage"] = choice.Percentage,
            ["TransactionsToCheck"] = choice.LatestCount,
            ["MaxIAPInLastTransactions"] = YesOrNo(choice.IsHighestAmongLatest),
            ["Condition_Id"] = choice.Condition,
            ["AppVersion"] = BuildInfo.Version,
            ["Platform"] = BuildInfo.Platform,
            ["OfferGiven"] = YesOrNo(choice.OfferId > 0),
            ["OfferByModule"] = 1,
        };
        Online.Ask(
            "save the choice of an offer",
            services => services.Tables.Save(ChoiceTable, row),
            answer =>
            {
                if (answer.IsDone && this != null)
                    UpdateProfile();
            }
        );
    }

    private static string YesOrNo(bool yes) => yes ? "Yes" : "No";
}
