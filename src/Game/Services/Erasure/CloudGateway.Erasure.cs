using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Writes into the player's row in the cloud whether they want their data erased, and when that will be.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>The player's other devices learn by this that their data will be erased, or that it will not.</summary>
    public void UploadErasureRequest() => Upload(AddPlayerChange(ErasureColumns()));

    private static Row ErasureColumns() => new()
    {
        [ErasureRequest.StatusKey] = ErasureRequest.IsPending ? 1 : 0,
        [ErasureRequest.DeadlineKey] = ErasureRequest.IsPending ? Settings.GetText(ErasureRequest.DeadlineKey) : None,
    };

    /// <summary>
    /// Looks whether another device of the player has asked for the erasure. Nobody calls this today:
    /// <see cref="ErasureWatch.FollowList"/> finds it out.
    /// </summary>
    public void LookForErasureRequest(string playerId)
    {
        if (ErasureElsewhere.IsRequested || !IsCloudAvailable)
            return;
        Online.Ask(
            "look for a wish for erasure",
            services => services.Tables.Load(AccountRows.Table, new Row { ["Unique_Id"] = playerId }),
            answer =>
            {
                if (answer.Value is { } row && row.Number(ErasureRequest.StatusKey) == 1)
                    ErasureElsewhere.Note(row.Text(ErasureRequest.DeadlineKey));
            }
        );
    }
}
