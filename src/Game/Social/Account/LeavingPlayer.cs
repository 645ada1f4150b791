using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Collects what the cloud does not know yet of a player who is about to leave this device, and uploads it.
/// </summary>
internal static class LeavingPlayer
{
    /// <summary>
    /// Uploads how far the player who leaves has come, and the changes that cannot wait for their return. Whether that
    /// arrives or not, their files stay here.
    /// </summary>
    internal static void Upload()
    {
        if (CollectUnsaved() is { } unsaved)
            Online.Send("save the player who leaves", unsaved.Upload, isWrite: true);
    }

    /// <returns>Null if nothing is to be uploaded: the player has no id yet, or their data is to be erased.</returns>
    internal static UnsavedPlayer? CollectUnsaved()
    {
        if (UserProfile.PlayerId.Length == 0 || ErasureRequest.IsDue)
            return null;
        return new UnsavedPlayer(
            ProfileExchange.CountAndReport() with
            {
                NewRow = ProfileValues.CollectNewRow(),
                GetUpdates = ProfileValues.PrepareUpdates(),
            },
            [.. LevelRecords.Road],
            [.. PendingChanges.All.Where(CannotWaitForReturn)],
            PlayerFiles.Current.WhenSaved()
        );
    }

    /// <summary>Whether a change has to reach the cloud before the player leaves. All others wait here.</summary>
    private static bool CannotWaitForReturn(PendingChange change) =>
        change.Table switch
        {
            // A guest never returns, and must take along what they have bought.
            PurchaseUpload.Table => true,
            // This makes the account lead to the player's row: by e-mail they find their way back only so. But while a
            // second row waits to be merged with that, the account may lead to the second one. If it changed now,
            // nobody would find that row again.
            MailAccountTable.Name => KnownRows.Current.ToMerge.Count == 0,
            _ => false,
        };
}
