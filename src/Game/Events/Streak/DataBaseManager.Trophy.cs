/*
 * Fetches the tournament's rows, starts the event from them, and adds to its user counters in the
 * same table. A fetch gathers rows into the shared list, and the start step then judges that list.
 * Counting a completion can lead to another fetch.
 */
using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The tournament for wins in a row: its running row and its counters.</summary>
public sealed partial class DataBaseManager
{
    internal const string StreakTable = "PL_TrophyTournament";

    public List<TrophyTournamentDetails> lstTrophyTournamentEvents = [];

    public void GetTrophyTournamentDetails()
    {
        if (!MayLookForEvents()) return;
        lstTrophyTournamentEvents = [];
        ReadEvents(StreakTable, FillTrophyTournamentData, initTrophyAfterDataFatched);
    }

    public void FillTrophyTournamentData(Row row) => Gather(lstTrophyTournamentEvents, row);

    public void initTrophyAfterDataFatched()
    {
        // No row, or more than one, starts nothing.
        if (lstTrophyTournamentEvents is not [var row]) return;
        // Zero in UptoLevels means no level limit; with 50, a player at 50 still enters and one at
        // 51 does not. Too little time left also rules the event out.
        if ((row.UptoLevels != 0 && row.UptoLevels < UserProfile.LastUnlokedLevel) || TimeOf(row.EndDate) - Now < ShortestEvent) return;
        Settings.SetText(TrophyTournamentManager.IdKey, row.Id.ToString(CultureInfo.InvariantCulture));
        TrophyTournamentManager.Instance.StartTropyTournament(row);
    }

    public void UpdateTrophyTournamentUserCount(int eventId) => CountInEvent(StreakTable, eventId, "TotalUsers");

    public void UpdateTrophyTournamentCompleteUser(string eventId, bool doCheckForEvent) =>
        CountInEvent(StreakTable, eventId.TryParseInt(0), "Total_Completed", () => AfterTrophyCompletion(doCheckForEvent));

    public void AfterTrophyCompletion(bool doCheckForEvent)
    {
        Settings.SetInt("TrophyTournamentCompleted", 0);
        if (doCheckForEvent) GetTrophyTournamentDetails();
    }
}
