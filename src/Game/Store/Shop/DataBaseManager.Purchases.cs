/*
 * Writes a cloud row for each order, moves orders from one player id to another, and reads the
 * player's purchases back. A new purchase is first noted as a pending change and then sent if
 * there is a network. GetCurrentUserInapp replaces both lists together, and only then grants ad
 * removal, updates the highest price and runs an offer check that has been waiting, since these
 * steps rely on the fresh history.
 */
using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the player has bought: a row for each order.</summary>
public sealed partial class DataBaseManager
{
    private const string PurchaseTable = "PL_PurchaseDetails", PurchaseIndex = "Unique_Id-index", OrderColumn = "Order_Id";

    /// <summary>The player's purchases, oldest first, and the kinds of products among them.</summary>
    public List<UserPurchaseDetails> lstUserIAPHistory = [];

    /// <summary>
    /// Runs parallel to lstUserIAPHistory: entry 3 here is the type of purchase 3 there, with ""
    /// for a missing type. Duplicates stay.
    /// </summary>
    public List<string> lstUserInAppTypes = [];

    /// <param name="purchase">Has just been granted.</param>
    /// <param name="callback">Told once.</param>
    public void InsertUserPurchaseData(BoughtProduct purchase, Action<RequestStatus>? callback)
    {
        // The order is the key of the row, so a purchase without one is not noted at all.
        if (purchase.Order.Length == 0)
        {
            callback?.Invoke(RequestStatus.Exception);
            return;
        }

        // The order goes into the key, so it is taken out of the columns to be written. The note
        // is added before the network is tested: offline, the callback hears Exception although
        // the purchase remains noted as pending.
        var row = RowMapper.ToRow(PurchaseOf(purchase.Order, purchase.Product));
        row.Remove(OrderColumn);
        var note = AddPendingChange(PurchaseTable, new Row { [OrderColumn] = purchase.Order }, row);
        if (Internet.IsReachable) Send();
        else callback?.Invoke(RequestStatus.Exception);

        void Send()
        {
            // Send hands itself to both waits, and uploads only when neither has to wait. Until
            // the upload has an outcome, the callback hears nothing.
            if (!WaitsForUser(Send) && !WaitsForId(Send)) Upload(note, outcome => callback?.Invoke(StatusOf(outcome)));
        }
    }

    private static UserPurchaseDetails PurchaseOf(string order, SkuData product)
    {
        var profile = UserProfile.instance;
        // Amount is the price as text, or "0" when empty. USDAmount is read from baseprice with
        // the invariant culture, so "4.99" gives 4.99 even on a device that writes decimal commas;
        // unreadable text gives 0.
        return new UserPurchaseDetails
        {
            Order_Id = order,
            Unique_Id = UserProfile.uniqueId,
            Amount = product.price.Length > 0 ? product.price : "0",
            CurrancyCode = InAppDataManager.Instance.CurrancyCode,
            PurchaseDate = DateText.Write(Clock.Utc),
            Gold = product.rewardtext.TryParseInt(0),
            InAppType = product.inappdescription,
            Plateform = profile.PlatForm,
            PlayingDay = profile.GetPlayingDay(),
            SessionCount = SessionManager.instance.SessionCount,
            ShopOpenCount = UserProfile.GetShopOpenCount(),
            USDAmount = float.TryParse(product.baseprice, NumberStyles.Float, CultureInfo.InvariantCulture, out var dollars) ? dollars : 0,
            LastUnlockedLevel = UserProfile.LastUnlokedLevel,
            FBLogin = FacebookManager.instance.MeId != FacebookManager.DefaultId ? 1 : 0,
            LastLevelRetry = profile.LastLevelRetry,
            EventName = EventAtPurchase(),
            Sku = product.sku,
        };
    }

    /// <summary>What may have moved the player to buy.</summary>
    private static string EventAtPurchase()
    {
        // The first match wins, so the order of these tests is a ranking. With no running event,
        // no gift at this level, a trophy count of 1 and a star tournament under way, the result
        // is "Trophy".
        if (UserProfile.RunningEvent is { Length: > 0 } running) return running;
        if (LevelGiftEventTimerController.Instance.RemainingTime > 0 && LevelGiftEventController.Instance.lstLevelGiftDetails.Exists(one => one.Level == UserProfile.LastUnlokedLevel)) return "Gift";
        if (TrophyTournamentManager.Instance.TrophyStatusCount >= 1) return "Trophy";
        if (StarTournamentTimerController.Instance.TournamentRemainingTime > 0) return "Star";
        return TournamentTimerController.Instance.TournamentRemainingTime > 0 ? "Blast" : "Regular";
    }

    // ---- Two accounts become one ----

    /// <summary>Gives all purchases of one id to another.</summary>
    public void GetOldInAppData(string olduniqueId, string newuniqueId)
    {
        if (WaitsForUser(() => GetOldInAppData(olduniqueId, newuniqueId))) return;
        List<string> orders = [];
        ReadRows(PurchaseTable, PurchaseIndex, new Row { ["Unique_Id"] = olduniqueId }, row => orders.Add(row.Text("Order_Id")), _ =>
        {
            // Moved only now: a row that leaves the index while it is read would shift the pages.
            foreach (var order in orders) UpdateOldInAppWithNewId(new UserPurchaseDetails { Order_Id = order }, newuniqueId);
        });
    }

    /// <summary>
    /// Each order is changed by its own key, and the change sets only the player id.
    /// </summary>
    public void UpdateOldInAppWithNewId(UserPurchaseDetails purchaseDetails, string newuniqueId) =>
        Count("purchase", PurchaseTable, new Row { ["Order_Id"] = purchaseDetails.Order_Id }, [Change.Set("Unique_Id", newuniqueId)]);

    // ---- What was bought so far ----

    /// <summary>Fetches the purchases on which the store and the offers depend.</summary>
    public void GetCurrentUserInapp()
    {
        List<UserPurchaseDetails> found = [];
        // Remembered because the player can change while the rows are read. The result is then
        // dropped, and the lists and the waiting offer check stay untouched.
        var player = UserProfile.uniqueId;
        // Only three columns are copied, so prices, SKUs and order ids are not available from the
        // entries of lstUserIAPHistory.
        ReadRows(PurchaseTable, PurchaseIndex, PlayerKey,
            row => found.Add(new UserPurchaseDetails { Unique_Id = row.Text("Unique_Id"), InAppType = row.Text("InAppType"), PurchaseDate = row.Text("PurchaseDate") }),
            _ =>
            {
                if (player != UserProfile.uniqueId) return;
                lstUserIAPHistory = [.. found.OrderBy(one => DateText.Read(one.PurchaseDate))];
                lstUserInAppTypes = lstUserIAPHistory.ConvertAll(one => one.InAppType ?? "");
                // Kinds that the catalogue can't match are passed over. Testing IsOwned first
                // keeps later fetches from granting again.
                if (!AdRemoval.IsOwned && lstUserInAppTypes.Exists(kind => InAppDataManager.Instance.GetSkuDataForDescriptions(kind) is { } product && AdRemoval.IsIn(product))) AdRemoval.Grant();
                Paying_NonPayingMangaer.instance.GetHighestPurchasedSkuPrice();
                if (!doCheckForOffer) return;
                // Cleared before the check, so one request leads to one check, however often
                // purchases are fetched.
                doCheckForOffer = false;
                UserProfile.instance.CheckForOffer();
            });
    }
}
