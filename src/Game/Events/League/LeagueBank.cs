using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points that the player wins in the tournament over five levels. They are kept aside, in a <see cref="PointBank"/>,
/// and count for the leagues' tournament once all five are won or their time is over. A lost level empties the bank.
/// </summary>
internal static class LeagueBank
{
    /// <summary>
    /// Settings key: what was in the filled bank when its points last counted for getting into the leagues' tournament.
    /// These points do not count again.
    /// </summary>
    private const string CountedAtEntryKey = "LeagueEntryScoreLevel5";

    /// <summary>
    /// Blasts and stars have a bank each. Only one of their tournaments can run, so only one is filled.
    /// </summary>
    public static PointBank Of(LeagueTournamentType kind) => new($"{kind}TournamentScore");

    /// <summary>What is in the bank of the tournament that runs or can be entered.</summary>
    public static int Points => Of(LeagueTournaments.CurrentKind).Sum;

    public static void MarkCountedAtEntry() => Settings.SetInt(CountedAtEntryKey, Points);

    /// <summary>
    /// All five levels are won, or their time is over: what is in the bank counts for the leagues' tournament now. Ten
    /// levels put nothing into it.
    /// </summary>
    public static void PayOut()
    {
        if (LevelTournamentManager.Instance.CurrentTournament.HasFiveLevels)
            foreach (var kind in LeagueTournaments.Kinds)
                CountFor(kind);
        Clear();
    }

    /// <summary>
    /// Say, the bank had 30 points when the player got in, and has 50 now: then 20 are to count. The bank of the other
    /// kind is empty, and nothing counts for that.
    /// </summary>
    private static void CountFor(LeagueTournamentType kind)
    {
        var uncounted = Of(kind).Sum - Settings.GetInt(CountedAtEntryKey);
        if (uncounted > 0)
            LeagueTournaments.Require(kind).AddScore(uncounted);
    }

    /// <summary>One of the five levels is lost, and with it the points in the bank.</summary>
    public static void Discard()
    {
        LeagueManager.Instance.Entry.Points.Subtract(Points);
        Clear();
    }

    /// <summary>The points have been paid out or lost, or the leagues' tournament is over.</summary>
    public static void Clear()
    {
        foreach (var kind in LeagueTournaments.Kinds)
            Of(kind).Clear();
        Settings.Delete(CountedAtEntryKey);
    }
}
