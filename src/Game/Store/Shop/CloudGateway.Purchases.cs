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
    public void InsertPurchase(BoughtProduct purchase)
    {
        if (purchase.Order.Length == 0)
            return;
        var key = new Row { [PurchaseRow.OrderColumn] = purchase.Order };
        var row = RowMapper.ToRow(PurchaseReport.Describe(purchase));
        row.Remove(PurchaseRow.OrderColumn);
        var change = AddPendingChange(PurchaseTable, key, row);
        if (Internet.IsReachable)
            SendPurchase(change);
    }

    private void SendPurchase(PendingChange change)
    {
        if (!WaitsForUser(() => SendPurchase(change)) && !WaitsForId(() => SendPurchase(change)))
            Upload(change);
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
        OwnOffer.IsChoiceDue = false;
        PersonalOffer.Give();
    }

    private static bool BringsAdRemoval(string kind) =>
        PurchaseManager.Instance.FindByDescription(kind) is { } product && AdRemoval.IsIn(product);
}
