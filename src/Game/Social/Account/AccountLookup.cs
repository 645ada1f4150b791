using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out, when somebody logs in, whose progress their account leads to: whoever plays here, a former player, or
/// somebody from another device.
/// </summary>
internal static class AccountLookup
{
    /// <summary>
    /// Finds the player of an account. If a former player of this device is about to take over from a guest, uploads
    /// first what the guest has reached.
    /// </summary>
    /// <param name="linkedIds">Ids of the rows to which the account leads. They may be old: rows may have been merged
    /// since. None for a new account.</param>
    internal static async Task<FoundAccount> FindPlayerAndSaveGuest(
        Services services,
        IReadOnlyList<string> linkedIds,
        DevicePlayers here
    )
    {
        var found = await FindPlayer(services, linkedIds, here).ConfigureAwait(false);
        if (found.State != AccountState.HasPlayedHere || here.UnsavedGuest is not { } guest)
            return found;

        var isGuestSaved = await guest.Upload(services).ConfigureAwait(false);
        return found with { MayTakeOver = isGuestSaved };
    }

    /// <param name="linkedIds">As above.</param>
    private static async Task<FoundAccount> FindPlayer(
        Services services,
        IReadOnlyList<string> linkedIds,
        DevicePlayers here
    )
    {
        // Returns at once, for looking up everybody on this device would take a slow cloud too long.
        if (linkedIds.Count == 0)
            return new FoundAccount(PlayerId: "", AccountState.New, Row: null);

        var accounts = new AccountFinder(services.Tables);
        var rows = await FindRows(accounts, linkedIds).ConfigureAwait(false);
        var furthest = FurthestOf(rows);
        // If none of the rows is left, only their old ids are known.
        var idInCloud = furthest?.Text(CloudRow.IdColumn) ?? linkedIds[0];
        var state = furthest is null ? AccountState.New : AccountState.OnlyInCloud;
        var found = new FoundAccount(idInCloud, state, furthest);

        // This device may know the player by the id of any of their rows.
        string[] allIds = [idInCloud, .. linkedIds, .. rows.Select(row => row.Text(CloudRow.IdColumn))];
        if (await accounts.FindOwner([here.Current], allIds).ConfigureAwait(false) is not null)
            return found with { State = AccountState.PlaysHere };
        if (await accounts.FindOwner(here.Former, allIds).ConfigureAwait(false) is { } idOfFiles)
            return found with { State = AccountState.HasPlayedHere, PlayerId = idOfFiles };
        return found;
    }

    private static async Task<List<Row>> FindRows(AccountFinder accounts, IReadOnlyList<string> ids)
    {
        List<Row> rows = [];
        foreach (var id in ids)
            if (await accounts.FindRow(id).ConfigureAwait(false) is { } row)
                rows.Add(row);
        return rows;
    }

    private static Row? FurthestOf(List<Row> rows) =>
        rows.OrderByDescending(row => row.Number(ProfileColumn.LastUnlockedLevel))
            .ThenByDescending(row => row.Number(ProfileColumn.Coins))
            .FirstOrDefault();
}
