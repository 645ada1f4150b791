using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What the cloud says about a player's place in a tournament.</summary>
/// <param name="Row">Null if there is no place under the player's id.</param>
/// <param name="HasAccountMoved">The player has another id now. If they have the place, it goes on under that.</param>
internal sealed record FoundPlace(Row? Row, bool HasAccountMoved);

/// <summary>
/// Reads the player's place in a tournament, also after two of their accounts have become one. Then the row of one
/// account has ended, and its places have moved to the id of the other.
/// </summary>
internal static class PlaceReader
{
    /// <summary>Reads the player's place in a tournament, under whichever id it goes on.</summary>
    /// <param name="table">That of the leagues or that of the ghosts.</param>
    /// <param name="player">The player's id, as this device knows it.</param>
    /// <param name="tournamentId">The tournament.</param>
    /// <param name="callback">Gets the place; null if nobody knows it any more.</param>
    internal static void Read(string table, string player, int tournamentId, Action<Answer<Row?>> callback)
    {
        var key = new Row { [CloudRow.IdColumn] = player, ["Tournament_Id"] = TournamentTables.FormatId(tournamentId) };
        RetryingRequest.Send(
            "read the player's place",
            services => Find(services.Tables, table, key, player),
            DeviceHandover.OnlyForSamePlayer<Answer<FoundPlace>>(answer =>
            {
                if (answer.Value is { HasAccountMoved: true })
                    MergedAccount.SwitchFrom(player, ReadAgain);
                else
                    callback(new Answer<Row?>(answer.Outcome, answer.Value?.Row));
            })
        );

        // Without the other id nobody can tell whether there is a place: as if the cloud had not been reached.
        void ReadAgain(bool hasSwitched)
        {
            if (hasSwitched)
                Read(table, UserProfile.PlayerId, tournamentId, callback);
            else
                callback(new Answer<Row?>(Outcome.Unreachable, null));
        }
    }

    private static async Task<FoundPlace> Find(ITables tables, string table, Row key, string player)
    {
        var place = await tables.Load(table, key).ConfigureAwait(false);
        var hasAccountMoved = place is null && await MergedAccount.HasEnded(tables, player).ConfigureAwait(false);
        return new FoundPlace(place, hasAccountMoved);
    }
}
