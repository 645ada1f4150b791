using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Takes a reward that is no longer given out of all prizes of the tournament for stars, in the cloud's table. Whoever
/// runs the game does so once, from the developer panel.
/// </summary>
internal static class OldRewardRemoval
{
    /// <summary>The reward as the table calls it.</summary>
    private const string NoLongerGiven = nameof(GameRewardType.PlusPower);

    /// <summary>Seconds before each row is written.</summary>
    private const float PauseBetweenRows = 1;

    internal static void Start()
    {
        List<Row> rows = [];
        // If a part of the table can't be read, "ended" is not called, and nothing is rewritten.
        TableReader.Scan(LeaguePrizes.StarRewardTable, conditions: [], takeRow: rows.Add, ended: _ =>
            CloudGateway.Instance.StartRoutine(RewriteRows(rows))
        );
    }

    /// <summary>
    /// Writes the prize of each row without the old reward; one that never had it is written as it was. A prize that
    /// would be empty keeps the old reward, and the log names it: somebody has to choose another.
    /// </summary>
    private static IEnumerator<Wait> RewriteRows(List<Row> rows)
    {
        Log.Info($"{rows.Count} rows of rewards are looked through");
        foreach (var row in rows)
        {
            yield return Wait.Seconds(PauseBetweenRows);

            var prize = WithoutOldReward(row.Text("Rewards"));
            if (prize.Length > 0)
                WritePrize(row, prize);
            else
                Log.Info($"{row.Text("LeagueType")} {row.Text("Rank")} is left as it is: no other reward is in it");
        }
    }

    /// <summary>Makes "Coin_100" of "Coin_100,PlusPower_2".</summary>
    private static string WithoutOldReward(string prize)
    {
        var rewards = prize.Split(',');
        return string.Join(',', rewards.Where(reward => !reward.Contains(NoLongerGiven, StringComparison.Ordinal)));
    }

    private static void WritePrize(Row row, string prize)
    {
        var key = new Row { ["LeagueType"] = row["LeagueType"], ["Rank"] = row["Rank"] };
        CloudRow.Update(LeaguePrizes.StarRewardTable, key, [Change.Set("Rewards", prize)]);
    }
}
