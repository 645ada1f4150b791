using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Marks the prize of a player's place in a tournament as taken by one device. The cloud lets only the first device do
/// so. <see cref="PrizeClaim"/> sends this, and it runs beside the game.
/// </summary>
/// <param name="table">Where the place stands.</param>
/// <param name="place">Its key.</param>
/// <param name="device">The name of this device.</param>
/// <param name="player">The id by which this device knows the player.</param>
internal sealed class PrizeMark(string table, Row place, string device, string player)
{
    internal enum Result
    {
        /// <summary>This device may pay the prize.</summary>
        Taken,

        /// <summary>
        /// Two accounts of the player have become one, and the place has moved to the id of the other. The prize has to
        /// be claimed again there.
        /// </summary>
        PlaceMoved,
    }

    private const string TakenColumn = SlotPlaceRow.PrizeTakenColumn,
        TakerColumn = nameof(SlotPlaceRow.ClaimedBy);

    /// <summary>Throws <see cref="Outcome.ConditionFailed"/> if another device has been faster.</summary>
    internal async Task<Result> Write(ITables tables)
    {
        Change[] changes = [Change.Set(TakenColumn, 1), Change.Set(TakerColumn, device)];
        Test[] conditions = [.. CloudRow.MustExist(place), new Test(TakenColumn, Comparison.Is, 0)];
        try
        {
            await tables.Update(table, place, changes, conditions).ConfigureAwait(false);
            return Result.Taken;
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            if (await FindOtherReason(tables).ConfigureAwait(false) is { } result)
                return result;
            throw;
        }
    }

    /// <summary>
    /// The place is not there, or its prize is taken. Looks whether there is another reason for that than a faster
    /// device.
    /// </summary>
    private async Task<Result?> FindOtherReason(ITables tables)
    {
        var row = await tables.Load(table, place).ConfigureAwait(false);
        // This device has asked before, and the answer got lost.
        if (row?.Text(TakerColumn) == device)
            return Result.Taken;
        if (row is null && await MergedAccount.HasEnded(tables, player).ConfigureAwait(false))
            return Result.PlaceMoved;
        return null;
    }
}
