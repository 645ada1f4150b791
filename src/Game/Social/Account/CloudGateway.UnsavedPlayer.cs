using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Saves in the cloud what it does not know yet of a player who is about to leave this device.</summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// All that is to be uploaded for a player, copied while they still play here: the upload runs beside the game, and
    /// somebody else may play by then.
    /// </summary>
    /// <param name="FilesSaved">Ends with whether the player's files are on this device's disk.</param>
    private sealed record UnsavedPlayer(
        DeviceReport Report,
        LevelRecord[] Levels,
        PendingChange[] Changes,
        Task<bool> FilesSaved
    )
    {
        /// <returns>False if nothing was uploaded, because the player's files could not be saved here.</returns>
        internal async Task<bool> Upload(Services services)
        {
            // What is not on disk may be forgotten here, and nobody can leave then.
            if (!await FilesSaved.ConfigureAwait(false))
                return false;

            var rows = new AccountRows(services.Tables);
            var playerId = (await rows.Sync(Report).ConfigureAwait(false))?.Id ?? Report.Id;
            await GiveLevels(services.Tables, playerId, Levels).ConfigureAwait(false);
            foreach (var change in Changes)
            {
                var otherRow = await change.Upload(services.Tables, playerId).ConfigureAwait(false);
                if (otherRow is null)
                    continue;
                // Nothing was written: the account leads to another row, which must become one with the player's first.
                await rows.Join(Report, otherRow).ConfigureAwait(false);
                await change.Upload(services.Tables, playerId).ConfigureAwait(false);
            }

            return true;
        }
    }

    /// <returns>Null if nothing is to be uploaded: the player has no id yet, or their data is to be erased.</returns>
    private UnsavedPlayer? CollectUnsavedPlayer()
    {
        if (UserProfile.PlayerId.Length == 0 || ErasureRequest.IsDue)
            return null;
        return new UnsavedPlayer(
            CountAndReport() with
            {
                NewRow = FirstProfileRow(),
                Updates = TakeUpdates(),
            },
            [.. UserProfile.LevelRecords],
            [.. PendingChanges.Where(CannotWaitForReturn)],
            PlayerFiles.Current.WhenSaved()
        );
    }

    /// <summary>Whether a change has to reach the cloud before the player leaves. All others wait here.</summary>
    private static bool CannotWaitForReturn(PendingChange change) =>
        change.Table switch
        {
            // A guest never returns, and must take along what they have bought.
            PurchaseTable => true,
            // By e-mail players find their way back only if their account leads here. But as long as another row is
            // still to be joined, it may lead to more than lies here.
            MailTable => KnownRows.Current.Joining.Count == 0,
            _ => false,
        };
}
