using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points that the player wins in the event over five levels. They are kept aside, in a <see cref="PointBank"/>, and
/// count for the leagues' tournament once all five are won or the event is over. A lost level empties the bank.
/// </summary>
public sealed partial class LeagueManager
{
    /// <summary>
    /// Settings key: what was in the bank when the player had enough points to get in. These points have counted there,
    /// and do not count again.
    /// </summary>
    private const string BankedAtEntryKey = "LeagueEntryScoreLevel5";

    internal static string BankKey(LeagueTournamentType kind) => $"{kind}TournamentScore";

    internal static int BankedScore => Settings.GetInt(BankKey(CurrentTournament));

    private static void NoteBankedAtEntry() => Settings.SetInt(BankedAtEntryKey, BankedScore);

    /// <summary>The event is over: what is in the bank counts for the tournament now.</summary>
    public void HandOverBankedScore()
    {
        if (LevelTournamentManager.Instance.CurrentTournament.TournamentType == TournamentType.Level_5)
            foreach (var kind in Kinds)
                HandOverBankedScore(kind);
        DeleteBankedScores();
    }

    private static void HandOverBankedScore(LeagueTournamentType kind)
    {
        var points = Settings.GetInt(BankKey(kind)) - Settings.GetInt(BankedAtEntryKey);
        if (points > 0)
            Of(kind)!.AddScore(points);
    }

    /// <summary>
    /// A level of the event is lost, and with it the points in the bank. They had counted for getting in as well, but
    /// whoever had enough for that still gets in. With 20 points needed, 26 won and 10 of them in the bank, 20 are
    /// left.
    /// </summary>
    internal void TakeBackBankedScore()
    {
        if (CountsForEntry && HasEarnedPlace)
            EntryScore = Math.Max(EntryScore - BankedScore, MinimumEntryScore);
    }

    internal static void DeleteBankedScores() =>
        Settings.Delete([.. Kinds.SelectMany(kind => PointBank.KeysOf(BankKey(kind))), BankedAtEntryKey]);
}
