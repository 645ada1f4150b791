using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud what a place in a tournament of the leagues wins, and tells it to which league the player belongs.
/// </summary>
public sealed partial class CloudGateway
{
    private const string BlastRewardTable = "PL_BlastLeagueRewards",
        StarRewardTable = "PL_StarLeagueRewards";

    public void FetchBlastReward(int rank, LeagueType league) =>
        GetRankReward(BlastRewardTable, rank, league, BlastTournamentController.Instance);

    public void FetchStarReward(int rank, LeagueType league) =>
        GetRankReward(StarRewardTable, rank, league, StarTournamentController.Instance);

    private void GetRankReward(string table, int rank, LeagueType league, ISlotTournament tournament)
    {
        if (!IsCloudAvailable)
            return;
        var key = new Row { ["LeagueType"] = league.ToString(), ["Rank"] = rank };
        Online.Ask(
            "reward for a place",
            services => services.Tables.Load(table, key),
            IfSamePlayer<Answer<Row?>>(answer =>
            {
                if (answer.IsDone)
                    TakePrize(answer.Value?.Text("Rewards"));
                else
                    WriteLog(table, $": {answer.Outcome}");
            })
        );

        void TakePrize(string? rewards)
        {
            var isMistyped = rewards is not null && !RewardTexts.CanBeRead(rewards);
            if (isMistyped && !tournament.IsLongOver)
            {
                // The makers have a day to put it right. Until then it is asked for again and again, and the map keeps
                // quiet about it.
                Log.Warn($"{table}: the prize for place {rank} in {league} cannot be read: \"{rewards}\"");
                tournament.HoldResult();
                return;
            }

            // A prize of which nothing can be read counts as none: its window would wait for ever.
            var hasPrize = rewards is not null && RewardTexts.Read(rewards).Count > 0;
            tournament.SetPrize(hasPrize ? rewards : null);
        }
    }

    /// <param name="type">The player's league from now on.</param>
    /// <param name="callback">Hears of success only.</param>
    public void SendLeague(LeagueType type, Action<RequestStatus>? callback = null) =>
        Upload(AddPlayerChange(new Row { [LeagueColumn] = type.ToString() }), outcome =>
        {
            if (outcome == Outcome.Done)
                callback?.Invoke(RequestStatus.Success);
        });
}
