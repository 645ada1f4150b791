using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Stores new places in tournaments, of the leagues or of ghosts. Players who join one after the other share a slot:
/// they compete with each other. When a slot is full, the next one begins.
/// </summary>
internal static class TournamentPlaces
{
    /// <summary>The number of the slot that the next player comes into.</summary>
    /// <param name="players">Players who have a place already.</param>
    /// <param name="slotSize">How many players share a slot; 0 if all do.</param>
    internal static int NextSlot(int players, int slotSize) => slotSize > 0 ? players / slotSize + 1 : 1;

    /// <summary>
    /// Stores a new place. One that is there already stays as it is, for its score and its prize belong to the player;
    /// the outcome is then <see cref="Outcome.ConditionFailed"/>.
    /// </summary>
    /// <param name="table">That of the leagues or that of the ghosts.</param>
    /// <param name="count">Counts the player in the tournament's row.</param>
    internal static void Insert(string table, SlotPlaceRow place, Action count, Action<Outcome> callback)
    {
        var row = RowMapper.ToRow(place);
        Online.Send(
            "join a tournament",
            services => services.Tables.Save(table, row, Must.BeNew),
            DeviceHandover.OnlyForSamePlayer<Answer<bool>>(answer =>
            {
                if (answer.IsDone)
                    count();
                else
                    CloudLog.WriteFailure($"join in {table}", answer.Outcome);
                callback(answer.Outcome);
            })
        );
    }
}
