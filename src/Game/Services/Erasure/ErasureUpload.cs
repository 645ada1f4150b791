using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Writes into the player's row in the cloud whether they want their data erased, and when that will be.
/// </summary>
internal static class ErasureUpload
{
    /// <summary>The player's other devices learn by this that their data will be erased, or that it will not.</summary>
    internal static void Send() => PendingUpload.Send(PendingChanges.AddForPlayer(Columns()));

    internal static Row Columns()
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

    /// <summary>
    /// Looks whether another device of the player has asked for the erasure. Nobody calls this today:
    /// <see cref="ErasureWatch.FollowList"/> finds it out.
    /// </summary>
    internal static void LookForRequest(string playerId)
    {
        if (ErasureElsewhere.IsRequested || !CloudAccess.IsAvailable)
            return;
        Online.Ask(
            "look for a wish for erasure",
            services => services.Tables.Load(AccountRow.Table, new Row { [CloudRow.IdColumn] = playerId }),
            answer =>
            {
                if (answer.Value is { } row && row.Number(ErasureRequest.StatusKey) == 1)
                    ErasureElsewhere.Note(row.Text(ErasureRequest.DeadlineKey));
            }
        );
    }
}
