using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The rules of the tournament: how many points get a player in, and which places of a slot rise and fall. The cloud's
/// row has them.
/// </summary>
public sealed partial class LeagueManager
{
    private const string TargetKey = "League_MinimumScore",
        UpgradeKey = "League_UpgradeValue",
        DegradeKey = "League_DegradeValue";

    private const int UsualUpgrade = 10,
        UsualDegrade = 50;

    /// <summary>
    /// Slots with fewer players go by <see cref="SmallSlots"/>, as percents of so few would say little.
    /// </summary>
    private const int SmallestFullSlot = 15;

    /// <summary>For each league from bronze to ruby: the last place that rises, and the first that falls.</summary>
    private static readonly (int LastUp, int FirstDown)[] SmallSlots = [(10, 0), (7, 2), (5, 3), (3, 5), (0, 7)];

    /// <summary>Points of won levels that get a player in.</summary>
    public int MinimumEntryScore { get; private set; } = 20;

    /// <summary>So many percent of a slot rise.</summary>
    private int promotionPercent = UsualUpgrade;

    /// <summary>So many percent of a slot fall.</summary>
    private int demotionPercent = UsualDegrade;

    private (int LastUp, int FirstDown) SmallSlot => SmallSlots[(int)League - 1];

    private void ReadRules()
    {
        MinimumEntryScore = Settings.GetInt(TargetKey, MinimumEntryScore);
        promotionPercent = Settings.GetInt(UpgradeKey, UsualUpgrade);
        demotionPercent = Settings.GetInt(DegradeKey, UsualDegrade);
    }

    /// <summary>The player has a place in this tournament for blasts.</summary>
    public void TakeBlastRules(LeagueTournamentRow row) => TakeRules(row, LeagueTournamentType.Blast);

    /// <summary>The player has a place in this tournament for stars.</summary>
    public void TakeStarRules(LeagueTournamentRow row) => TakeRules(row, LeagueTournamentType.Star);

    private void TakeRules(LeagueTournamentRow row, LeagueTournamentType kind)
    {
        TakeRules(row);
        Settings.SetInt(TypeKey, (int)kind);
    }

    private void TakeRules(LeagueTournamentRow row)
    {
        MinimumEntryScore = row.MinimumScore;
        Settings.SetInt(TargetKey, MinimumEntryScore);
        SetLeagueChangePercents(row.UpgradeValue, row.DegradeValue);
    }

    /// <summary>Takes the percents of the player's league from texts such as "Bronze_20;Silver_15".</summary>
    public void SetLeagueChangePercents(string promotionText, string demotionText)
    {
        promotionPercent = PercentOf(promotionText, UsualUpgrade);
        demotionPercent = PercentOf(demotionText, UsualDegrade);
        Settings.SetInt(UpgradeKey, promotionPercent);
        Settings.SetInt(DegradeKey, demotionPercent);
    }

    private int PercentOf(string text, int usual)
    {
        var entry = text.Split(';').LastOrDefault(one => one.Contains(League.ToString(), StringComparison.Ordinal));
        return entry?.Split('_') is [_, var number, ..] ? number.ToIntOrDefault(usual) : usual;
    }

    /// <param name="players">Players of the slot.</param>
    public int GetLastPromotedRank(int players) =>
        players < SmallestFullSlot ? SmallSlot.LastUp : Math.Max(players * promotionPercent / 100, 1);

    /// <param name="players">Players of the slot.</param>
    public int GetFirstDemotedRank(int players) =>
        players < SmallestFullSlot ? SmallSlot.FirstDown : Math.Max(players * (100 - demotionPercent) / 100, 2);

    /// <summary>
    /// 1 for a place that rises, -1 for one that falls, 0 for one that stays. Whether there is such a league, the
    /// caller asks.
    /// </summary>
    public int ChangeFor(int rank, int players)
    {
        if (rank <= GetLastPromotedRank(players))
            return 1;
        return rank >= GetFirstDemotedRank(players) ? -1 : 0;
    }
}
