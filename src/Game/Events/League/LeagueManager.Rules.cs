using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The rules of the tournament: how many points get a player in, and which places of a slot rise and fall. The cloud's
/// row has them.
/// </summary>
public sealed partial class LeagueManager
{
    private const string EntryScoreKey = "League_MinimumScore",
        PromotionKey = "League_UpgradeValue",
        DemotionKey = "League_DegradeValue";

    private const int UsualPromotionPercent = 10,
        UsualDemotionPercent = 50;

    /// <summary>Smaller slots go by <see cref="SmallSlots"/>, as percents of so few players would say little.</summary>
    private const int SmallestFullSlot = 15;

    /// <summary>Who rises and falls in a slot with few players.</summary>
    /// <param name="LastPromoted">This place and all better ones rise; 0 if nobody does.</param>
    /// <param name="FirstDemoted">This place and all worse ones fall; 0 if nobody can, for there is no lower
    /// league.</param>
    private readonly record struct SlotRule(int LastPromoted, int FirstDemoted);

    /// <summary>For each league from bronze to ruby.</summary>
    private static readonly SlotRule[] SmallSlots = [new(10, 0), new(7, 2), new(5, 3), new(3, 5), new(0, 7)];

    private SlotRule SmallSlot => SmallSlots[League - LeagueType.Bronze];

    /// <summary>Points of won levels that get a player in.</summary>
    public int MinimumEntryScore { get; private set; } = 20;

    /// <summary>So many percent of a slot rise.</summary>
    private int promotionPercent = UsualPromotionPercent;

    /// <summary>So many percent of a slot fall.</summary>
    private int demotionPercent = UsualDemotionPercent;

    private void ReadRules()
    {
        MinimumEntryScore = Settings.GetInt(EntryScoreKey, MinimumEntryScore);
        promotionPercent = Settings.GetInt(PromotionKey, UsualPromotionPercent);
        demotionPercent = Settings.GetInt(DemotionKey, UsualDemotionPercent);
    }

    private static void ForgetRules() => Settings.Delete(EntryScoreKey, PromotionKey, DemotionKey);

    /// <summary>The player has a place in this tournament, or can get one.</summary>
    internal void TakeRules(LeagueTournamentRow tournament)
    {
        MinimumEntryScore = tournament.MinimumScore;
        Settings.SetInt(EntryScoreKey, MinimumEntryScore);
        SetLeagueChangePercents(tournament.PromotionPercents, tournament.DemotionPercents);
    }

    /// <summary>Takes the percents of the player's league from texts such as "Bronze_20;Silver_15".</summary>
    public void SetLeagueChangePercents(string promotionText, string demotionText)
    {
        promotionPercent = PercentOf(promotionText, UsualPromotionPercent);
        demotionPercent = PercentOf(demotionText, UsualDemotionPercent);
        Settings.SetInt(PromotionKey, promotionPercent);
        Settings.SetInt(DemotionKey, demotionPercent);
    }

    private int PercentOf(string text, int usual)
    {
        var entry = text.Split(';').LastOrDefault(one => one.Contains(League.ToString(), StringComparison.Ordinal));
        return entry?.Split('_') is [_, var percent, ..] ? percent.ToIntOrDefault(usual) : usual;
    }

    // ---- Who rises and who falls ----

    /// <summary>Of 40 players 10 percent rise: those on places 1 to 4.</summary>
    /// <param name="players">Players of the slot.</param>
    public int GetLastPromotedRank(int players) =>
        players < SmallestFullSlot ? SmallSlot.LastPromoted : Math.Max(players * promotionPercent / 100, 1);

    /// <summary>Of 40 players 50 percent fall: those from place 20 on.</summary>
    /// <param name="players">Players of the slot.</param>
    public int GetFirstDemotedRank(int players) =>
        players < SmallestFullSlot ? SmallSlot.FirstDemoted : Math.Max(players * (100 - demotionPercent) / 100, 2);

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
