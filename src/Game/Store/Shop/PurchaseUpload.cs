using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Keeps the player's purchases in the cloud, with a row for each order.</summary>
internal static class PurchaseUpload
{
    internal const string Table = "PL_PurchaseDetails";

    /// <summary>Finds the rows of one player.</summary>
    internal const string PlayerIndex = "Unique_Id-index";

    /// <summary>Saves a purchase that the player has just received. Without a network it is sent later.</summary>
    internal static void Insert(BoughtProduct purchase)
    {
        if (purchase.Order.Length == 0)
            return;
        var key = new Row { [PurchaseRow.OrderColumn] = purchase.Order };
        var values = RowMapper.ToRow(PurchaseReport.CreateRow(purchase));
        // The key names the order already.
        values.Remove(PurchaseRow.OrderColumn);
        var change = PendingChanges.Add(Table, key, values);
        if (Internet.IsReachable)
            Send(change);
    }

    private static void Send(PendingChange change)
    {
        // Both call this method again: once the session is open, and once the player has an id.
        var isPostponed =
            CloudAccess.DeferUntilSessionOpens(() => Send(change))
            || PlayerIdentity.DeferUntilIdKnown(() => Send(change));
        if (!isPostponed)
            PendingUpload.Send(change);
    }

    /// <summary>Gives all purchases of one player id to another one.</summary>
    internal static void MoveAll(string oldId, string newId)
    {
        if (CloudAccess.DeferUntilSessionOpens(() => MoveAll(oldId, newId)))
            return;
        List<string> orders = [];
        TableReader.Query(
            Table,
            PlayerIndex,
            new Row { [PurchaseRow.PlayerColumn] = oldId },
            row => orders.Add(row.Text(PurchaseRow.OrderColumn)),
            _ =>
            {
                // Not before all have been read: a row that leaves the index meanwhile would shift the pages that are
                // still to come.
                foreach (var order in orders)
                    Move(order, newId);
            }
        );
    }

    private static void Move(string order, string newId) =>
        CloudRow.Update(
            Table,
            new Row { [PurchaseRow.OrderColumn] = order },
            [Change.Set(PurchaseRow.PlayerColumn, newId)]
        );
}
