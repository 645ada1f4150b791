/*
 * Asks the cloud for the candy tournaments that run now, gathers their rows in a list, and starts
 * the first if it has room and time left.
 */
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The tournament for collected sweets: its running row.</summary>
public sealed partial class DataBaseManager
{
    public List<CandyTournamentDetails> lstCandyTournamentDetails = [];

    public void GetCandyTournamentDetails()
    {
        if (!MayAsk) return;
        lstCandyTournamentDetails = [];
        ReadTable("PL_Seasontournaments", RunningNow(), FillCandyTournamentData, _ => AfterCandyTournamentDetailFill());
    }

    public void FillCandyTournamentData(Row row)
    {
        var one = Records.FromRow<CandyTournamentDetails>(row);
        // An id that is already listed is skipped, so the first row with it stays.
        if (!lstCandyTournamentDetails.Exists(known => known.Tournament_Id == one.Tournament_Id)) lstCandyTournamentDetails.Add(one);
    }

    /// <summary>Several may run; the first one counts.</summary>
    public void AfterCandyTournamentDetailFill()
    {
        // An empty list ends here too. A count equal to the limit is full: 100 of 100 starts
        // nothing.
        if (lstCandyTournamentDetails is not [var row, ..] || row.UserCount >= row.UserLimit || TimeOf(row.EndDate) - Now <= ShortestEvent) return;
        // A null reward leaves an empty part, so the others keep their places: "a;;c;d;e".
        Settings.SetText("CandyTournament_Rewards", string.Join(';', row.Reward_1, row.Reward_2, row.Reward_3, row.Reward_4, row.Reward_5));
        CandyTournamentController.Instance.InitTournament();
    }
}
