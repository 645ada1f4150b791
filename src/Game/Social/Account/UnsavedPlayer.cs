using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// All that is to be uploaded for a player, copied while they still play here: the upload runs beside the game, and
/// somebody else may play by then.
/// </summary>
/// <param name="FilesSaved">Ends with whether the player's files are on this device's disk.</param>
internal sealed record UnsavedPlayer(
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

        var playerId = (await new AccountSync(services.Tables).Sync(Report).ConfigureAwait(false))?.Id ?? Report.Id;
        await LevelBatches.Give(services.Tables, playerId, Levels).ConfigureAwait(false);
        var changeWriter = new PendingChangeWriter(services.Tables);
        foreach (var change in Changes)
        {
            var otherRow = await changeWriter.Write(change, playerId).ConfigureAwait(false);
            if (otherRow is null)
                continue;
            // Nothing was written: the account leads to another row, which must be merged with the player's first.
            await new AccountMerge(services.Tables).Merge(Report, otherRow).ConfigureAwait(false);
            await changeWriter.Write(change, playerId).ConfigureAwait(false);
        }

        return true;
    }
}
