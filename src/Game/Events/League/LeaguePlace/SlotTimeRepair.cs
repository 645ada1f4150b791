using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Repairs a place that an older version of the game has made: it lacks the number of the slot, by which the list of
/// players is found.
/// </summary>
internal static class SlotTimeRepair
{
    /// <summary>Settings key: 1 once this installation has looked whether its place has the number.</summary>
    internal const string RepairedKey = "SlotTimeSetManually";

    internal static void RepairOnce(LeaguePlaceRow place)
    {
        if (Settings.GetInt(RepairedKey) != 0)
            return;
        // The slot's number belongs before the time: "32026-05-01 18:30:00" is slot 3. That version wrote a blank or
        // nothing there.
        var lacksSlot = place.SlotTime.Trim() == place.StartTime;
        if (!lacksSlot)
            NoteRepaired();
        else if (CloudAccess.IsAvailable)
            CloudRow.Update(
                TournamentTables.LeaguePlaces,
                TournamentTables.PlaceKeyOf(place.TournamentNumber),
                [Change.Set(nameof(LeaguePlaceRow.SlotTime), TournamentTables.SlotTimeOf(place.Slot, place.StartTime))],
                NoteRepaired
            );

        static void NoteRepaired() => Settings.SetInt(RepairedKey, 1);
    }
}
