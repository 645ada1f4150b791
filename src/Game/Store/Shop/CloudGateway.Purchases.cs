using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's purchases in the cloud, with a row for each order, and reads them on other devices.
/// </summary>
public sealed partial class CloudGateway
{
    private const string PurchaseTable = "PL_PurchaseDetails",
        PurchaseIndex = "Unique_Id-index",
        OrderColumn = "Order_Id";

    /// <summary>
    /// The <see cref="CatalogueProduct.Description"/> of all that the player has bought on any device, the oldest
    /// first. Empty until the cloud has answered.
    /// </summary>
    public IReadOnlyList<string> PurchasedKinds { get; private set; } = [];

    /// <summary>Saves a purchase that the player has just received. Without a network it is sent later.</summary>
    /// <param name="callback">Is told once whether the purchase has been saved in the cloud.</param>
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
        if (Internet.IsReachable)
            Send();
        else
            callback?.Invoke(RequestStatus.Failure);

        void Send()
        {
            if (!WaitsForUser(Send) && !WaitsForId(Send))
                Upload(note, outcome => callback?.Invoke(StatusOf(outcome)));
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

    /// <summary>The event that may have moved the player to buy something, as reports name it.</summary>
    private static string EventAtPurchase()
    {
        if (UserProfile.PlayedEventName is { Length: > 0 } running)
            return running;
        if (
            LevelGiftEventClock.Instance.RemainingTime > 0
            && LevelGiftEventController.Instance.IsGiftLevel(UserProfile.LastUnlockedLevel)
        )
            return "Gift";
        if (TrophyTournamentManager.Instance.ShownWins >= 1)
            return "Trophy";
        if (StarTournamentClock.Instance.RemainingTime > 0)
            return "Star";
        return BlastTournamentClock.Instance.RemainingTime > 0 ? "Blast" : "Regular";
    }

    // ---- Two accounts become one ----

    /// <summary>Gives all purchases of one player id to another one.</summary>
    public void MovePurchases(string oldId, string newId)
    {
        if (WaitsForUser(() => MovePurchases(oldId, newId)))
            return;
        List<string> orders = [];
        ReadRows(
            PurchaseTable,
            PurchaseIndex,
            new Row { ["Unique_Id"] = oldId },
            row => orders.Add(row.Text("Order_Id")),
            _ =>
            {
                // Not before all have been read: a row that leaves the index meanwhile would shift the pages that are
                // still to come.
                foreach (var order in orders)
                    MovePurchase(new PurchaseRow { Order_Id = order }, newId);
            }
        );
    }

    public void MovePurchase(PurchaseRow purchaseDetails, string newId) =>
        UpdateRow(
            "purchase",
            PurchaseTable,
            new Row { ["Order_Id"] = purchaseDetails.Order_Id },
            [Change.Set("Unique_Id", newId)]
        );

    // ---- What was bought so far ----

    /// <summary>Reads the player's purchases from the cloud. Sales and offers depend on them.</summary>
    public void FetchPurchases()
    {
        List<(string Kind, DateTime Date)> found = [];
        var player = UserProfile.PlayerId;
        ReadRows(
            PurchaseTable,
            PurchaseIndex,
            PlayerKey,
            row => found.Add((row.Text("InAppType"), DateText.Read(row.Text("PurchaseDate")))),
            _ =>
            {
                // Another player may have logged in meanwhile.
                if (player != UserProfile.PlayerId)
                    return;
                PurchasedKinds = [.. found.OrderBy(one => one.Date).Select(one => one.Kind)];
                if (!AdRemoval.IsOwned && PurchasedKinds.Any(BringsAdRemoval))
                    AdRemoval.Grant();
                PayingPlayers.Instance.UpdateHighestPaidPrice();
                if (!OwnOffer.IsChoiceDue)
                    return;
                OwnOffer.NoteChoice();
                UserProfile.Instance.MakeOffer();
            }
        );
    }

    private static bool BringsAdRemoval(string kind) =>
        PurchaseManager.Instance.FindByDescription(kind) is { } product && AdRemoval.IsIn(product);
}
