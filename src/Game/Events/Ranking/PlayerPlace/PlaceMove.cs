using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Moves places in tournaments to the player's other id, after two of their accounts have become one.
/// </summary>
internal static class PlaceMove
{
    /// <summary>
    /// Moves the places of the id that has ended, unless their prizes are taken. Runs beside the game, and can be
    /// repeated.
    /// </summary>
    internal static async Task MoveAll(ITables tables, string endedId, string player)
    {
        // Two devices had ended each other's id, and the player keeps this one after all: its places stay.
        if (endedId == player)
            return;
        foreach (var table in (string[])[TournamentTables.LeaguePlaces, TournamentTables.GhostPlaces])
        {
            var places = await TablePages.ReadAll(tables, table, endedId).ConfigureAwait(false);
            foreach (var place in places.Where(place => place.Number(SlotPlaceRow.PrizeTakenColumn) == 0))
                await Move(tables, table, place, player).ConfigureAwait(false);
        }
    }

    private static async Task Move(ITables tables, string table, Row place, string player)
    {
        try
        {
            await tables.Save(table, new Row(place) { [CloudRow.IdColumn] = player }, Must.BeNew).ConfigureAwait(false);
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            // The player takes part with both ids, and the place of the other one counts. Or an earlier run has moved
            // this place, but was ended before it could delete the old row.
        }

        var oldKey = new Row
        {
            [CloudRow.IdColumn] = place[CloudRow.IdColumn],
            ["Tournament_Id"] = place["Tournament_Id"],
        };
        await tables.Delete(table, oldKey).ConfigureAwait(false);
    }
}
