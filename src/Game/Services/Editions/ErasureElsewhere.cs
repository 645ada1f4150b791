using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds out whether the player has asked for the erasure of their data on another device, and tells them. Other
/// editions need it. Nothing in this one calls it: <see cref="ErasureWatch.FollowList"/> takes such wishes over as the
/// player's own.
/// </summary>
internal static class ErasureElsewhere
{
    private const string Window = "GDPR_DeleteData";

    /// <summary>The player's row in the cloud has said so.</summary>
    private static bool isRequested;

    /// <summary>Null until it is found, and if the row names none that can be read.</summary>
    internal static DateTime? Deadline { get; private set; }

    internal static void LookForRequest(string playerId)
    {
        if (isRequested || !CloudAccess.IsAvailable)
            return;
        Online.Ask(
            "look for a wish for erasure",
            services => services.Tables.Load(AccountRow.Table, new Row { [CloudRow.IdColumn] = playerId }),
            answer =>
            {
                if (answer.Value is not { } row || row.Number(ErasureRequest.StatusKey) != 1)
                    return;
                isRequested = true;
                Deadline = ErasureDeadline.Parse(row.Text(ErasureRequest.DeadlineKey));
            }
        );
    }

    /// <summary>Opens <see cref="ErasureElsewhereNotice"/>.</summary>
    internal static void OpenNotice()
    {
        if (isRequested && ScreenStack.Instance.PeekScreenName() != Window)
            ScreenStack.Instance.OpenScreen(Window);
    }
}
