using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's purchases in the cloud, with a row for each order, and reads them on other devices.
/// </summary>
public sealed partial class CloudGateway
{
    private const string PurchaseTable = "PL_PurchaseDetails";

    /// <summary>Finds the rows of one player.</summary>
    private const string PurchaseIndex = "Unique_Id-index";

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

        var key = new Row { [PurchaseRow.OrderColumn] = purchase.Order };
        var row = RowMapper.ToRow(Describe(purchase));
        row.Remove(PurchaseRow.OrderColumn);
        var change = AddPendingChange(PurchaseTable, key, row);
        if (Internet.IsReachable)
            Send();
        else
            callback?.Invoke(RequestStatus.Failure);

        void Send()
        {
            if (!WaitsForUser(Send) && !WaitsForId(Send))
                Upload(change, outcome => callback?.Invoke(StatusOf(outcome)));
        }
    }

    private static PurchaseRow Describe(BoughtProduct purchase)
    {
        var product = purchase.Product;
        var profile = UserProfile.Instance;
        return new PurchaseRow
        {
            Order = purchase.Order,
            Date = DateText.Write(Clock.Utc),

            Product = product.Description,
            Sku = product.Sku,
            Coins = product.Coins,
            Price = product.Price.Length > 0 ? product.Price : "0",
            PriceInDollars = product.BasePrice,
            CurrencyCode = PurchaseManager.Instance.CurrencyCode,

            PlayerId = UserProfile.PlayerId,
            Platform = profile.Platform,
            IsLoggedIn = FacebookManager.Instance.MyId != FacebookManager.DefaultId,
            PlayingDay = profile.GetPlayingDay(),
            SessionCount = SessionManager.Instance.SessionCount,
            ShopVisits = UserProfile.GetShopVisits(),
            LastUnlockedLevel = UserProfile.LastUnlockedLevel,
            LastLevelRetries = profile.LastLevelRetries,
            EventName = EventAtPurchase(),
        };
    }

    /// <summary>The event that may have moved the player to buy something, as reports name it.</summary>
    private static string EventAtPurchase()
    {
        if (UserProfile.PlayedEventName is { Length: > 0 } running)
            return running;
        var isAtGiftLevel = LevelGiftEventController.Instance.IsGiftLevel(UserProfile.LastUnlockedLevel);
        if (LevelGiftEventClock.Instance.RemainingTime > 0 && isAtGiftLevel)
            return "Gift";
        if (TrophyTournamentManager.Instance.ShownWins >= 1)
            return "Trophy";
        if (StarTournamentClock.Instance.RemainingTime > 0)
            return "Star";
        if (BlastTournamentClock.Instance.RemainingTime > 0)
            return "Blast";
        return "Regular";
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
            new Row { [PurchaseRow.PlayerColumn] = oldId },
            row => orders.Add(row.Text(PurchaseRow.OrderColumn)),
            _ =>
            {
                // Not before all have been read: a row that leaves the index meanwhile would shift the pages that are
                // still to come.
                foreach (var order in orders)
                    MovePurchase(order, newId);
            }
        );
    }

    private void MovePurchase(string order, string newId) =>
        UpdateRow(
            "purchase",
            PurchaseTable,
            new Row { [PurchaseRow.OrderColumn] = order },
            [Change.Set(PurchaseRow.PlayerColumn, newId)]
        );

    // ---- What was bought so far ----

    /// <summary>Reads the player's purchases from the cloud. Sales and offers depend on them.</summary>
    public void FetchPurchases()
    {
        List<PurchaseRow> found = [];
        var player = UserProfile.PlayerId;
        ReadRows(
            PurchaseTable,
            PurchaseIndex,
            PlayerKey,
            row => found.Add(RowMapper.FromRow<PurchaseRow>(row)),
            _ =>
            {
                var isStillPlaying = player == UserProfile.PlayerId;
                if (isStillPlaying)
                    TakePurchases(found);
            }
        );
    }

    private void TakePurchases(List<PurchaseRow> purchases)
    {
        PurchasedKinds = [.. purchases.OrderBy(one => DateText.Read(one.Date)).Select(one => one.Product ?? "")];
        if (!AdRemoval.IsOwned && PurchasedKinds.Any(BringsAdRemoval))
            AdRemoval.Grant();
        PayingPlayers.Instance.UpdateHighestPaidPrice();
        // The personal offer depends on earlier purchases, so it may have waited for them.
        if (!OwnOffer.IsChoiceDue)
            return;
        OwnOffer.NoteChoice();
        UserProfile.Instance.MakeOffer();
    }

    private static bool BringsAdRemoval(string kind) =>
        PurchaseManager.Instance.FindByDescription(kind) is { } product && AdRemoval.IsIn(product);
}
