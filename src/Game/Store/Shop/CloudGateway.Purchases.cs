using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the player has bought: a row for each order.</summary>
public sealed partial class CloudGateway
{
    private const string PurchaseTable = "PL_PurchaseDetails", PurchaseIndex = "Unique_Id-index", OrderColumn = "Order_Id";

    /// <summary>What kinds of products the player has bought, the oldest purchase first.</summary>
    public IReadOnlyList<string> PurchasedKinds { get; private set; } = [];

    /// <param name="purchase">Has just been granted.</param>
    /// <param name="callback">Told once.</param>
    public void InsertPurchase(BoughtProduct purchase, Action<RequestStatus>? callback)
    {
        if (purchase.Order.Length == 0)
        {
            callback?.Invoke(RequestStatus.Failure);
            return;
        }

        var row = RowMapper.ToRow(PurchaseOf(purchase.Order, purchase.Product));
        row.Remove(OrderColumn);
        var note = AddPendingChange(PurchaseTable, new Row { [OrderColumn] = purchase.Order }, row);
        if (Internet.IsReachable) Send();
        else callback?.Invoke(RequestStatus.Failure);

        void Send()
        {
            if (!WaitsForUser(Send) && !WaitsForId(Send)) Upload(note, outcome => callback?.Invoke(StatusOf(outcome)));
        }
    }

    private static PurchaseRow PurchaseOf(string order, CatalogueProduct product)
    {
        var profile = UserProfile.Instance;
        return new PurchaseRow
        {
            Order_Id = order,
            Unique_Id = UserProfile.PlayerId,
            Amount = product.Price.Length > 0 ? product.Price : "0",
            CurrancyCode = PurchaseManager.Instance.CurrencyCode,
            PurchaseDate = DateText.Write(Clock.Utc),
            Gold = product.Coins,
            InAppType = product.Description,
            Plateform = profile.Platform,
            PlayingDay = profile.GetPlayingDay(),
            SessionCount = SessionManager.Instance.SessionCount,
            ShopOpenCount = UserProfile.GetShopVisits(),
            USDAmount = product.BasePrice,
            LastUnlockedLevel = UserProfile.LastUnlockedLevel,
            FBLogin = FacebookManager.Instance.MyId != FacebookManager.DefaultId ? 1 : 0,
            LastLevelRetry = profile.LastLevelRetries,
            EventName = EventAtPurchase(),
            Sku = product.Sku,
        };
    }

    /// <summary>What may have moved the player to buy.</summary>
    private static string EventAtPurchase()
    {
        if (UserProfile.PlayedEventName is { Length: > 0 } running) return running;
        if (LevelGiftEventClock.Instance.RemainingTime > 0 && LevelGiftEventController.Instance.IsGiftLevel(UserProfile.LastUnlockedLevel)) return "Gift";
        if (TrophyTournamentManager.Instance.ShownWins >= 1) return "Trophy";
        if (StarTournamentClock.Instance.RemainingTime > 0) return "Star";
        return BlastTournamentClock.Instance.RemainingTime > 0 ? "Blast" : "Regular";
    }

    // ---- Two accounts become one ----

    /// <summary>Gives all purchases of one id to another.</summary>
    public void MovePurchases(string oldId, string newId)
    {
        if (WaitsForUser(() => MovePurchases(oldId, newId))) return;
        List<string> orders = [];
        ReadRows(PurchaseTable, PurchaseIndex, new Row { ["Unique_Id"] = oldId }, row => orders.Add(row.Text("Order_Id")), _ =>
        {
            // Moved only now: a row that leaves the index while it is read would shift the pages.
            foreach (var order in orders) MovePurchase(new PurchaseRow { Order_Id = order }, newId);
        });
    }

    public void MovePurchase(PurchaseRow purchaseDetails, string newId) =>
        UpdateRow("purchase", PurchaseTable, new Row { ["Order_Id"] = purchaseDetails.Order_Id }, [Change.Set("Unique_Id", newId)]);

    // ---- What was bought so far ----

    /// <summary>Fetches the purchases on which the store and the offers depend.</summary>
    public void FetchPurchases()
    {
        List<PurchaseRow> found = [];
        var player = UserProfile.PlayerId;
        ReadRows(PurchaseTable, PurchaseIndex, PlayerKey,
            row => found.Add(new PurchaseRow { Unique_Id = row.Text("Unique_Id"), InAppType = row.Text("InAppType"), PurchaseDate = row.Text("PurchaseDate") }),
            _ =>
            {
                if (player != UserProfile.PlayerId) return;
                PurchasedKinds = [.. found.OrderBy(one => DateText.Read(one.PurchaseDate)).Select(one => one.InAppType ?? "")];
                if (!AdRemoval.IsOwned && PurchasedKinds.Any(kind => PurchaseManager.Instance.FindByDescription(kind) is { } product && AdRemoval.IsIn(product))) AdRemoval.Grant();
                PayingPlayers.Instance.UpdateHighestPaidPrice();
                if (OwnOffer.TakeChoice()) UserProfile.Instance.MakeOffer();
            });
    }
}
