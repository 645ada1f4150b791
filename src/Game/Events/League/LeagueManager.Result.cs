using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's result in a tournament that is over. It is stored until two things have happened. First the player
/// settles it: they take the prize, or see that there is none. Then a window tells them what it means for their league.
/// </summary>
public sealed partial class LeagueManager
{
    // ---- The result ----

    /// <summary>Settings key: the player's last place. The window with the prize shows it.</summary>
    public const string RankKey = "League_UserRank";

    /// <summary>Settings key: 1 if the result lifts the player, -1 if it takes them down, 0 if they stay.</summary>
    private const string ChangeKey = "League_ChangeStatusTo";

    /// <summary>Settings key: the league from which the change leads on, as a number.</summary>
    private const string LeagueBeforeKey = "League_CurrentLeague";

    /// <summary>Settings key: set while the player has not been told what the result means for their league.</summary>
    public const string NewsKey = "League_DisaplyChangePopup";

    private static bool IsResultWaiting => Settings.Has(ChangeKey);

    private LeagueType LeagueBeforeResult => (LeagueType)Settings.GetInt(LeagueBeforeKey, (int)League);

    /// <summary>
    /// The league that the stored result leads to, or the player's own without one. It is reckoned from the league
    /// before the result, so that it comes out the same however often it is asked for.
    /// </summary>
    public LeagueType LeagueAfterResult
    {
        get
        {
            if (!IsResultWaiting)
                return League;
            var after = LeagueBeforeResult + Settings.GetInt(ChangeKey);
            return Enum.IsDefined(after) ? after : LeagueBeforeResult;
        }
    }

    /// <summary>
    /// 1 if the stored result lifts the player into the next league, -1 if it takes them down, 0 if they stay.
    /// </summary>
    public int ResultChange => IsResultWaiting ? LeagueAfterResult - LeagueBeforeResult : 0;

    /// <summary>The tournament is over, and the player's last place is known.</summary>
    internal void KeepResult(LeagueTournamentType kind, int rank, int score, int players)
    {
        // Whoever competed in another league than their own has risen or fallen since, on another device: this result
        // changes nothing.
        var change = League == OwnLeague ? ChangeFor(rank, players) : 0;
        Settings.SetInt(RankKey, rank);
        Settings.SetInt(NewsKey, 1);
        Settings.SetInt(ChangeKey, change);
        Settings.SetInt(LeagueBeforeKey, (int)OwnLeague);
        Settings.SetInt("League_CurrentScore", score);
        StoreKind(kind);
    }

    // ---- First it is settled ----

    /// <summary>
    /// Settings key: 1 from the moment when the result is settled until the window with the news about the league
    /// opens.
    /// </summary>
    public const string ClaimedKey = "IsRewardClaimed";

    /// <summary>Settings key: 1 once the result is settled, until the cloud has another tournament.</summary>
    private const string PrizeTakenKey = "IsLeagueRewardClaimed";

    /// <summary>Settings key: the tournament that was settled last.</summary>
    private const string SettledKey = "League_SettledTournament";

    /// <summary>The result is settled, and the news about the league comes next.</summary>
    internal static bool IsLeagueNewsNext => Settings.GetInt(ClaimedKey) == 1;

    internal static void NoteLeagueNewsOpened() => Settings.Delete(ClaimedKey);

    /// <summary>The player has taken the prize of the last tournament, or seen its end.</summary>
    internal static bool IsPrizeTaken
    {
        get => Settings.GetInt(PrizeTakenKey) != 0;
        private set => Settings.SetInt(PrizeTakenKey, value ? 1 : 0);
    }

    /// <summary>The cloud has another tournament for the player, with a prize of its own.</summary>
    internal static void NoteNewTournament() => IsPrizeTaken = false;

    /// <summary>Whether this tournament was settled last. It must not begin again when the clock is set back.</summary>
    internal static bool IsSettled(int tournamentId) => tournamentId == Settings.GetInt(SettledKey);

    /// <summary>
    /// The player has taken the prize or seen the end. The cloud learns their new league at once; the player is told by
    /// the next window.
    /// </summary>
    internal void SettleResult(int tournamentId)
    {
        Settings.SetInt(SettledKey, tournamentId);
        Settings.SetInt(ClaimedKey, 1);
        IsPrizeTaken = true;
        StoreOwnLeague(LeagueAfterResult);
    }

    // ---- Then the player hears of their league ----

    /// <summary>
    /// The player is being told of the result: they compete in the new league from now on, and the result is forgotten.
    /// </summary>
    public void ApplyResult()
    {
        var league = LeagueAfterResult;
        ForgetResult();
        Settings.Delete(TypeKey);
        League = league;
        StoreOwnLeague(league);
    }

    private static void StoreOwnLeague(LeagueType league)
    {
        OwnLeague = league;
        CloudGateway.Instance.SendLeague(league);
    }

    /// <summary>
    /// The result has been told, here or on another device. That one may have changed the league again since.
    /// </summary>
    internal void ForgetResult()
    {
        Settings.Delete(ChangeKey, LeagueBeforeKey, RankKey, NewsKey);
        League = OwnLeague;
    }
}
