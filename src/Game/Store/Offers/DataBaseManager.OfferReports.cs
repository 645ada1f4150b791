using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>How offers reached the player: rows that the game itself never uses, written only for players who allow analytics.</summary>
public sealed partial class DataBaseManager
{
    private const string ChoiceTable = "PL_ConditionalOffersData";

    /// <summary>The window of the starter pack has closed.</summary>
    /// <param name="offertype">The product that it has shown.</param>
    /// <param name="purchaseStatus">1 if a starter pack was bought meanwhile.</param>
    public void InsertStarterOfferData(string offertype, int purchaseStatus)
    {
        if (!MayReport || WaitsForUser(() => InsertStarterOfferData(offertype, purchaseStatus))) return;
        var profile = UserProfile.instance;
        Report("PL_StarterOffersData", new Row
        {
            ["UniqueId"] = UserProfile.uniqueId,
            ["PopupViewed"] = StartupOfferController.GetOfferShowCount(),
            ["OfferType"] = offertype,
            ["Plateform"] = profile.PlatForm,
            ["SessionCount"] = SessionManager.instance.SessionCount,
            ["LastUnlockedLevel"] = UserProfile.LastUnlokedLevel,
            ["LastLevelRetry"] = profile.LastLevelRetry,
            ["PlayingDay"] = profile.GetPlayingDay(),
            ["OfferPurchaseDate"] = DateText.WriteForReports(Clock.Utc),
            ["AppVersion"] = profile.AppVersion,
            ["PurchaseStatus"] = purchaseStatus,
        });
    }

    /// <summary>An offer has been chosen for the player, or none. As long as the last choice counts, its row stays as it is.</summary>
    public void UpdateConditionalOfferData(OfferChoice choice)
    {
        if (!MayReport) return;
        if (DateForOfferTableRangeKey is "" or None) DateForOfferTableRangeKey = Today;
        var key = OwnOfferKey;
        Online.Ask("load the choice of an offer", services => services.Tables.Load(ChoiceTable, key), answer =>
        {
            if (this == null || !answer.IsDone) return;
            var isFresh = answer.Value is { } last && (Now - DateText.Read(last.Text("OfferDate"))).TotalDays <= OfferPause;
            if (isFresh) UpdateUserProfileData();
            else CheckOfferTime(_ => SaveChoice(choice));
        });
    }

    private void SaveChoice(OfferChoice choice)
    {
        var row = new Row
        {
            ["UniqueId"] = UserProfile.uniqueId,
            ["OfferDate"] = Today,
            ["Offer_Id"] = choice.OfferId,
            ["Max_IAP"] = Value.Of(Math.Round(choice.Highest, 2)),
            ["TotalPurchases"] = choice.Count,
            ["TransactionsPercentage"] = choice.Percentage,
            ["TransactionsToCheck"] = choice.LatestCount,
            ["MaxIAPInLastTransactions"] = YesOrNo(choice.IsHighestAmongLatest),
            ["Condition_Id"] = choice.Condition,
            ["AppVersion"] = UserProfile.instance.AppVersion,
            ["Platform"] = UserProfile.instance.PlatForm,
            ["OfferGiven"] = YesOrNo(choice.OfferId > 0),
            ["OfferByModule"] = 1,
        };
        Online.Ask("save the choice of an offer", services => services.Tables.Save(ChoiceTable, row), answer =>
        {
            if (answer.IsDone && this != null) UpdateUserProfileData();
        });
    }

    private static string YesOrNo(bool yes) => yes ? "Yes" : "No";
}
