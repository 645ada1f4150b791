using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Writes into the player's row in the cloud whether they want their data erased, and when that will be.
/// </summary>
internal static class ErasureUpload
{
    /// <summary>Nothing in this edition reads these columns: the player's other devices ask the makers' list.</summary>
    internal static void Send() => PendingUpload.Send(PendingChanges.AddForPlayer(MakeColumns()));

    /// <summary>A new row has these columns, too, if the player has asked by then.</summary>
    internal static Row MakeColumns()
    {
        var isPending = ErasureRequest.IsPending;
        return new Row
        {
            [ErasureRequest.StatusKey] = isPending ? 1 : 0,
            [ErasureRequest.DeadlineKey] = isPending
                ? Settings.GetText(ErasureRequest.DeadlineKey)
                : CloudRow.MissingText,
        };
    }
}
