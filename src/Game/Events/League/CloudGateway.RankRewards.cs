using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What a good place in a tournament of the leagues is worth, and the player's league.</summary>
public sealed partial class CloudGateway
{
    private const string StarRewardTable = "PL_StarLeagueRewards", NoLongerGiven = nameof(GameRewardType.PlusPower);
    private const float PauseBetweenRewards = 1;

    public void FetchBlastReward(int rank, LeagueType league) =>
        GetRankReward("PL_BlastLeagueRewards", rank, league, BlastTournamentController.Instance);

    public void FetchStarReward(int rank, LeagueType league) =>
        GetRankReward(StarRewardTable, rank, league, StarTournamentController.Instance);

    private void GetRankReward(string table, int rank, LeagueType league, ISlotTournament tournament)
    {
        if (!IsCloudAvailable) return;
        var key = new Row { ["LeagueType"] = league.ToString(), ["Rank"] = rank };
        Online.Ask("reward for a place", services => services.Tables.Load(table, key), IfSamePlayer<Answer<Row?>>(answer =>
        {
            var rewards = answer.Value?.Text("Rewards");
            if (!answer.IsDone) WriteLog(table, $": {answer.Outcome}");
            else if (rewards is not null && !RewardStrip.CanBeRead(rewards) && !tournament.IsLongOver)
            {
                // The makers have a day to put it right. Until then it is asked for again and again, and the map keeps quiet about it.
                Log.Warn($"{table}: the prize for place {rank} in {league} cannot be read: \"{rewards}\"");
                tournament.HoldResult();
            }
            // A prize of which nothing can be read counts as none: its window would wait for ever.
            else tournament.SetPrize(rewards is not null && RewardStrip.Read(rewards).Count > 0 ? rewards : null);
        }));
    }

    /// <param name="type">The player's league from now on.</param>
    /// <param name="callback">Hears of success only.</param>
    public void SendLeague(LeagueType type, Action<RequestStatus>? callback = null) =>
        Upload(AddPlayerChange(new Row { [LeagueColumn] = type.ToString() }), outcome =>
        {
            if (outcome == Outcome.Done) callback?.Invoke(RequestStatus.Success);
        });

    /// <summary>The counter of players of the player's league in a tournament's row.</summary>
    public string GetPlayerCountColumn() => LeagueManager.Instance.League is >= LeagueType.Bronze and <= LeagueType.Ruby and var league
        ? string.Create(CultureInfo.InvariantCulture, $"League{(int)league}UserCount")
        : "League1UserCount";

    // ---- For operators: takes a reward that is no longer given out of all rows for stars ----

    private readonly List<Row> rewardRows = [];

    public void RemoveOldReward()
    {
        rewardRows.Clear();
        ReadTable(StarRewardTable, [], rewardRows.Add, _ => StartRoutine(RewriteRewardRows()));
    }

    public IEnumerator<Wait> RewriteRewardRows()
    {
        Log.Info($"{rewardRows.Count} rows of rewards are looked through");
        foreach (var row in rewardRows.ToArray())
        {
            yield return Wait.Seconds(PauseBetweenRewards);
            var rewards = string.Join(',', row.Text("Rewards").Split(',').Where(item => !item.Contains(NoLongerGiven, StringComparison.Ordinal)));
            if (rewards.Length == 0) continue;
            UpdateRow("rewards", StarRewardTable, new Row { ["LeagueType"] = row["LeagueType"], ["Rank"] = row["Rank"] }, [Change.Set("Rewards", rewards)]);
        }
    }
}
