using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Takes a reward that is no longer given out of all prizes of the tournament for stars. Only who runs the game does
/// that, from the developer panel.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>The reward as the table calls it.</summary>
    private const string NoLongerGiven = nameof(GameRewardType.PlusPower);

    private const float PauseBetweenRewards = 1;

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
            var rewards = string.Join(
                ',',
                row.Text("Rewards").Split(',').Where(item => !item.Contains(NoLongerGiven, StringComparison.Ordinal))
            );
            if (rewards.Length == 0)
                continue;
            UpdateRow(
                "rewards",
                StarRewardTable,
                new Row { ["LeagueType"] = row["LeagueType"], ["Rank"] = row["Rank"] },
                [Change.Set("Rewards", rewards)]
            );
        }
    }
}
