using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The rules of the leagues' tournament, as its row in the cloud has them: how many points get a player in, and which
/// places of a slot rise into the next league or fall into the one below.
/// </summary>
public sealed class LeagueRules
{
    private const string EntryScoreKey = "League_MinimumScore",
        PromotionKey = "League_UpgradeValue",
        DemotionKey = "League_DegradeValue";

    private const int DefaultPromotionPercent = 10,
        DefaultDemotionPercent = 50;

    /// <summary>Points of won levels that get a player in.</summary>
    public int MinimumEntryScore { get; private set; } = 20;

    /// <summary>How many percent of a slot's players rise.</summary>
    private int promotionPercent = DefaultPromotionPercent;

    /// <summary>How many percent of a slot's players fall.</summary>
    private int demotionPercent = DefaultDemotionPercent;

    private static LeagueType League => LeagueManager.Instance.League;

    // ---- Where they come from ----

    /// <summary>The player has a place in this tournament, or can get one.</summary>
    internal void Apply(LeagueTournamentRow tournament)
    {
        MinimumEntryScore = tournament.MinimumScore;
        Settings.SetInt(EntryScoreKey, MinimumEntryScore);
        SetPercents(tournament.PromotionPercents, tournament.DemotionPercents);
    }

    /// <summary>Takes the percents of the player's league from texts such as "Bronze_20;Silver_15", and stores
    /// them.</summary>
    public void SetPercents(string promotionText, string demotionText)
    {
        promotionPercent = PercentOf(promotionText, DefaultPromotionPercent);
        demotionPercent = PercentOf(demotionText, DefaultDemotionPercent);
        Settings.SetInt(PromotionKey, promotionPercent);
        Settings.SetInt(DemotionKey, demotionPercent);
    }

    private static int PercentOf(string text, int defaultPercent)
    {
        var ownLeague = League.ToString();
        var ownEntry = text.Split(';').LastOrDefault(entry => entry.Contains(ownLeague, StringComparison.Ordinal));
        return ownEntry?.Split('_') is [_, var percent, ..] ? percent.ToIntOrDefault(defaultPercent) : defaultPercent;
    }

    internal void ReadStored()
    {
        MinimumEntryScore = Settings.GetInt(EntryScoreKey, MinimumEntryScore);
        promotionPercent = Settings.GetInt(PromotionKey, DefaultPromotionPercent);
        demotionPercent = Settings.GetInt(DemotionKey, DefaultDemotionPercent);
    }

    internal static void DeleteStored() => Settings.Delete(EntryScoreKey, PromotionKey, DemotionKey);

    // ---- Who rises and who falls ----

    /// <summary>The last place that rises. If 10 percent of 40 players rise, it is place 4.</summary>
    /// <param name="players">Players of the slot.</param>
    public int GetLastPromotedRank(int players) =>
        SmallSlotRule.AppliesTo(players)
            ? SmallSlotRule.Of(League).LastPromoted
            : Math.Max(players * promotionPercent / 100, 1);

    /// <summary>
    /// The first place that falls. If 50 percent of 40 players fall, it is place 20: one player more than the percents
    /// say.
    /// </summary>
    /// <param name="players">Players of the slot.</param>
    public int GetFirstDemotedRank(int players) =>
        SmallSlotRule.AppliesTo(players)
            ? SmallSlotRule.Of(League).FirstDemoted
            : Math.Max(players * (100 - demotionPercent) / 100, 2);

    /// <summary>Places in the highest league may rise, too, and those in the lowest fall: they stay there.</summary>
    public LeagueChange ChangeFor(int rank, int players)
    {
        if (rank <= GetLastPromotedRank(players))
            return LeagueChange.Rises;
        return rank >= GetFirstDemotedRank(players) ? LeagueChange.Falls : LeagueChange.Stays;
    }
}
