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

        // If the player's row has ended, the answer names the one that has taken its place.
        var synchronised = await new AccountSync(services.Tables).Sync(Report).ConfigureAwait(false);
        var playerId = synchronised?.Id ?? Report.Id;
        await LeavingPlayerLevels.Upload(services.Tables, playerId, Levels).ConfigureAwait(false);
        foreach (var change in Changes)
            await UploadChange(services.Tables, change, playerId).ConfigureAwait(false);
        return true;
    }

    private async Task UploadChange(ITables tables, PendingChange change, string playerId)
    {
        var writer = new PendingChangeWriter(tables);
        var result = await writer.Write(change, playerId).ConfigureAwait(false);
        if (result.RowToMerge is not { } otherRow)
            return;
        await new AccountMerge(tables).Merge(Report, otherRow).ConfigureAwait(false);
        // If yet another row is in the way, the change waits for the player's return, in the settings that they leave.
        await writer.Write(change, playerId).ConfigureAwait(false);
    }
}
