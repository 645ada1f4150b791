using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Finds a player's places in tournaments after two of their accounts have become one. The row of one account has
/// ended, and its places have moved to the id of the other. A device that still goes by the ended row has to switch to
/// the other one first.
/// </summary>
public sealed partial class CloudGateway
{
    /// <param name="Row">Null if there is no place under the player's id.</param>
    /// <param name="HasMoved">The place may be found under the player's other id.</param>
    private sealed record FoundPlace(Row? Row, bool HasMoved);

    /// <summary>Reads the player's place in a tournament, under whichever id it goes on.</summary>
    /// <param name="table">That of the leagues or that of the ghosts.</param>
    /// <param name="player">The player's id, as this device knows it.</param>
    /// <param name="tournamentId">The tournament.</param>
    /// <param name="callback">Gets the place; null if nobody knows it any more.</param>
    private void ReadPlace(string table, string player, int tournamentId, Action<Answer<Row?>> callback)
    {
        var key = new Row { ["Unique_Id"] = player, ["Tournament_Id"] = TextOf(tournamentId) };
        AskWithRetries(
            "read the player's place",
            services => FindPlace(services.Tables, table, key, player),
            IfSamePlayer<Answer<FoundPlace>>(answer =>
            {
                if (answer.Value is { HasMoved: true })
                    SwitchFromEndedRow(player, ReadAgain);
                else
                    callback(new Answer<Row?>(answer.Outcome, answer.Value?.Row));
            })
        );

        void ReadAgain(bool hasSwitched)
        {
            if (hasSwitched)
                ReadPlace(table, UserProfile.PlayerId, tournamentId, callback);
            else
                callback(new Answer<Row?>(Outcome.Unreachable, null));
        }
    }

    private static async Task<FoundPlace> FindPlace(ITables tables, string table, Row key, string player)
    {
        var place = await tables.Load(table, key).ConfigureAwait(false);
        var hasMoved = place is null && await HasRowEnded(tables, player).ConfigureAwait(false);
        return new FoundPlace(place, hasMoved);
    }

    /// <summary>The player has logged in on another device, which has ended the row that this one goes by.</summary>
    private static async Task<bool> HasRowEnded(ITables tables, string player)
    {
        var presentId = await new AccountRows(tables).Find(player).ConfigureAwait(false);
        return presentId is not null && presentId != player;
    }

    /// <summary>Synchronises this device with the account that has taken over a row.</summary>
    /// <param name="endedRow">The id by which this device has known the player so far.</param>
    /// <param name="callback">Hears whether the device knows the player by the new id now.</param>
    private void SwitchFromEndedRow(string endedRow, Action<bool> callback)
    {
        var tell = IfSamePlayer(callback);
        BeginSync(endedRow);
        StartRoutine(WaitForSync());

        IEnumerator<Wait> WaitForSync()
        {
            var end = Clock.Now + LookUpTimeout;
            while (!HasSwitched() && Clock.Now < end)
                yield return Wait.Frame;
            tell(HasSwitched());
        }

        bool HasSwitched() => UserProfile.PlayerId != endedRow && KnownRows.Current.Ended.Count == 0;
    }

    // ---- When the accounts become one ----

    /// <summary>
    /// Moves the places of a row that has ended to the player's other id, unless their prizes are taken. Runs beside
    /// the game, and can be repeated.
    /// </summary>
    private static async Task MovePlaces(ITables tables, string endedRow, string player)
    {
        // Two devices had closed each other's row, and this one was opened again.
        if (endedRow == player)
            return;
        foreach (var table in (string[])[LeagueSlotTable, GhostSlotTable])
        {
            var places = await RowsOf(tables, table, endedRow).ConfigureAwait(false);
            foreach (var place in places.Where(place => place.Number(SlotPlaceRow.PrizeTakenColumn) == 0))
                await MovePlace(tables, table, place, player).ConfigureAwait(false);
        }
    }

    private static async Task MovePlace(ITables tables, string table, Row place, string player)
    {
        try
        {
            await tables.Save(table, new Row(place) { ["Unique_Id"] = player }, Must.BeNew).ConfigureAwait(false);
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            // The player takes part with both ids. The place of the other one counts.
        }

        var oldKey = new Row { ["Unique_Id"] = place["Unique_Id"], ["Tournament_Id"] = place["Tournament_Id"] };
        await tables.Delete(table, oldKey).ConfigureAwait(false);
    }
}
