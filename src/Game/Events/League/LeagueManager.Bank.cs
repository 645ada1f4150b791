using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points that the player wins in the event over five levels. They are kept aside, in a bank, and count for the
/// leagues' tournament once all five are won or the event is over. A lost level takes them back.
/// </summary>
public sealed partial class LeagueManager
{
    /// <summary>
    /// Settings key: what was in the bank when the player had enough points to get in. It went in with them.
    /// </summary>
    private const string BankedAtEntryKey = "LeagueEntryScoreLevel5";

    private static readonly string[] BankedKeys =
    [
        .. PointBank.KeysOf(BankKey(LeagueTournamentType.Star)), .. PointBank.KeysOf(BankKey(LeagueTournamentType.Blast)), BankedAtEntryKey,
    ];

    internal static string BankKey(LeagueTournamentType kind) => $"{kind}TournamentScore";

    internal static int BankedScore => Settings.GetInt(BankKey(CurrentTournament));

    private static void NoteBankedAtEntry() => Settings.SetInt(BankedAtEntryKey, BankedScore);

    /// <summary>The event is over: what is in the bank counts for the tournament now.</summary>
    public void HandOverBankedScore()
    {
        if (LevelTournamentManager.Instance.CurrentTournament.TournamentType == TournamentType.Level_5)
        {
            foreach (var kind in (LeagueTournamentType[])[LeagueTournamentType.Blast, LeagueTournamentType.Star])
            {
                var points = Settings.GetInt(BankKey(kind)) - Settings.GetInt(BankedAtEntryKey);
                if (points > 0)
                    Of(kind)!.AddScore(points);
            }
        }

        DeleteBankedScores();
    }

    /// <summary>
    /// A level of the event is lost. As far as its points have counted for getting in, they are taken back; but whoever
    /// had enough to get in keeps so many.
    /// </summary>
    internal void TakeBackBankedScore()
    {
        if (IsGettingIn && HasEarnedPlace(MinimumEntryScore))
            EntryScore = Math.Max(EntryScore - BankedScore, MinimumEntryScore);
    }

    internal static void DeleteBankedScores() => Settings.Delete(BankedKeys);
}
