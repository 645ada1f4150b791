using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Synchronises a device with its player's row in the cloud: the row learns what has happened on the device, and the
/// device gets back what the row says then.
/// </summary>
internal sealed class AccountSync(ITables tables)
{
    private readonly AccountStore store = new(tables);
    private readonly AccountInheritance inheritance = new(tables);

    /// <summary>
    /// Writes a device's report into the player's row, and makes the row if there is none. If it has ended, the report
    /// is not written: the answer names its heir, which a later report is for.
    /// </summary>
    /// <returns>None if there is no row and none was to be made.</returns>
    internal async Task<AccountSyncResult?> Sync(DeviceReport report)
    {
        // Begins anew whenever another device has changed the row meanwhile. The store throws if that happens too
        // often.
        for (var attempt = 0; ; attempt++)
        {
            var stored = await store.Load(report.Id).ConfigureAwait(false);
            if (stored is not null && AccountRow.HasEnded(stored))
            {
                var heir = await inheritance.PassOnToHeir(report.Id).ConfigureAwait(false);
                return new AccountSyncResult(heir, FormerRow: stored);
            }

            // Another feature may have made the row. It says nothing of the player then, and is filled like a new one.
            var profile = AccountRow.IsProfile(stored) ? stored : null;
            var row = profile is null ? ReportedRow.Make(report) : ReportedRow.Update(profile, report);
            if (row is null)
                return null;

            if (await store.TryWrite(report.Id, stored, row, attempt).ConfigureAwait(false) is { } written)
                return new AccountSyncResult(written) { GrantedCoinCount = profile?.Number(ProfileColumn.GrantedCoins) ?? 0 };
        }
    }
}
