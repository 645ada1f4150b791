using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What becomes of places in tournaments when two accounts of a player become one. The row of one account ends, and its
/// places go on under the id of the other. A device that still goes by the ended row has to follow.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Reads the player's place in a tournament, under whichever id it goes on.</summary>
    /// <param name="table">That of the leagues or that of the ghosts.</param>
    /// <param name="player">The player's id, as this device knows it.</param>
    /// <param name="tournament">The tournament's id.</param>
    /// <param name="read">Gets the place; null if nobody knows it any more.</param>
    private void ReadPlace(string table, string player, string tournament, Action<Answer<Row?>> read)
    {
        var key = new Row { ["Unique_Id"] = player, ["Tournament_Id"] = tournament };
        AskWithRetries(
            "read the player's place",
            async services =>
            {
                var place = await services.Tables.Load(table, key).ConfigureAwait(false);
                return (
                    Place: place,
                    HasMoved: place is null && await HasMoved(services.Tables, player).ConfigureAwait(false)
                );
            },
            IfSamePlayer<Answer<(Row? Place, bool HasMoved)>>(answer =>
            {
                if (!answer.Value.HasMoved)
                    read(new Answer<Row?>(answer.Outcome, answer.Value.Place));
                else
                    FollowRow(player, isDone =>
                    {
                        if (isDone)
                            ReadPlace(table, UserProfile.PlayerId, tournament, read);
                        else
                            read(new Answer<Row?>(Outcome.Unreachable, null));
                    });
            })
        );
    }

    /// <summary>The player has logged in on another device, which has ended the row that this one goes by.</summary>
    private static async Task<bool> HasMoved(ITables tables, string player) =>
        await new AccountRows(tables).Find(player).ConfigureAwait(false) is { } heir && heir != player;

    /// <summary>Synchronises this device with the account that has taken over a row.</summary>
    /// <param name="row">The row that has ended.</param>
    /// <param name="done">Hears whether everything has come.</param>
    private void FollowRow(string row, Action<bool> done)
    {
        var told = IfSamePlayer(done);
        BeginSync(row);
        StartRoutine(WaitForSync());

        IEnumerator<Wait> WaitForSync()
        {
            var end = Clock.Now + LookUpTimeout;
            while (!HasCome() && Clock.Now < end)
                yield return Wait.Frame;
            told(HasCome());
        }

        bool HasCome() => UserProfile.PlayerId != row && KnownRows.Current.Ended.Count == 0;
    }

    /// <summary>
    /// Moves the places of a row that has ended to the player's other id, unless they are settled. Runs beside the
    /// game, and can be repeated.
    /// </summary>
    private static async Task BringPlaces(ITables tables, string ended, string player)
    {
        // Two devices had closed each other's row, and this one was opened again.
        if (ended == player)
            return;
        foreach (var table in (string[])[LeagueSlotTable, GhostSlotTable])
        {
            var places = await RowsOf(tables, table, ended).ConfigureAwait(false);
            foreach (var place in places.Where(one => one.Number("isClaim") == 0))
                await BringPlace(tables, table, place, ended, player).ConfigureAwait(false);
        }
    }

    private static async Task BringPlace(ITables tables, string table, Row place, string ended, string player)
    {
        try
        {
            await tables.Save(table, new Row(place) { ["Unique_Id"] = player }, Must.BeNew).ConfigureAwait(false);
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
        {
            // The player takes part with both ids. The place of the other one counts.
        }

        await tables
            .Delete(table, new Row { ["Unique_Id"] = ended, ["Tournament_Id"] = place["Tournament_Id"] })
            .ConfigureAwait(false);
    }
}
