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

    /// <summary>
    /// Gives all purchases of one player id to another one. Runs beside the game, and can be repeated.
    /// </summary>
    internal static async Task MoveAll(ITables tables, string oldId, string newId)
    {
        // All are read before the first one moves: a row that leaves the index meanwhile would shift the pages that are
        // still to come.
        var key = new Row { [PurchaseRow.PlayerColumn] = oldId };
        foreach (var purchase in await TablePages.ReadAll(tables, Table, key, PlayerIndex).ConfigureAwait(false))
            await Move(tables, purchase.Text(PurchaseRow.OrderColumn), newId).ConfigureAwait(false);
    }

    private static async Task Move(ITables tables, string order, string newId)
    {
        var key = new Row { [PurchaseRow.OrderColumn] = order };
        Change[] change = [Change.Set(PurchaseRow.PlayerColumn, newId)];
        try
        {
            await tables.Update(Table, key, change, CloudRow.MustExist(key)).ConfigureAwait(false);
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            // The row was deleted meanwhile.
        }
    }
}
