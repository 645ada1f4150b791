using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's result in a tournament that is over. It is stored until the player has taken the prize, or seen that
/// there is none, and a window has told what it means for their league.
/// </summary>
public sealed partial class LeagueManager
{
    /// <summary>Settings key: the player's last place. The window with the prize shows it.</summary>
    public const string RankKey = "League_UserRank";

    /// <summary>Settings key: set while the player has not been told what the result means for their league.</summary>
    public const string NewsKey = "League_DisaplyChangePopup";

    /// <summary>
    /// Settings key: 1 once the result is settled; from then on the map may tell the news about the league, which
    /// deletes it.
    /// </summary>
    public const string ClaimedKey = "IsRewardClaimed";

    private const string PrizeTakenKey = "IsLeagueRewardClaimed",
        SettledKey = "League_SettledTournament";

    /// <summary>
    /// Settings keys: 1, 0 or -1, as <see cref="ChangeFor"/> has it, and the league from which that leads on.
    /// </summary>
    private const string ChangeKey = "League_ChangeStatusTo",
        LeagueBeforeKey = "League_CurrentLeague";

    /// <summary>The player has taken the prize of the last tournament, or seen its end.</summary>
    internal static bool IsPrizeTaken
    {
        get => Settings.GetInt(PrizeTakenKey) != 0;
        private set => Settings.SetInt(PrizeTakenKey, value ? 1 : 0);
    }

    /// <summary>The cloud has another tournament for the player, with a prize of its own.</summary>
    internal static void NoteNewTournament() => IsPrizeTaken = false;

    private static bool IsResultWaiting => Settings.Has(ChangeKey);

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
            var before = (LeagueType)Settings.GetInt(LeagueBeforeKey, (int)League);
            var after = before + Settings.GetInt(ChangeKey);
            return Enum.IsDefined(after) ? after : before;
        }
    }

    /// <summary>
    /// 1 if the stored result lifts the player into the next league, -1 if it takes them down, 0 if they stay.
    /// </summary>
    public int ResultChange =>
        IsResultWaiting ? LeagueAfterResult - (LeagueType)Settings.GetInt(LeagueBeforeKey, (int)League) : 0;

    /// <summary>The tournament is over, and the player's last place is known.</summary>
    internal void KeepResult(LeagueTournamentType kind, int rank, int score, int players)
    {
        // Whoever competed in another league than their own has risen or fallen since, on another device: this result
        // changes nothing.
        var change = League == StoredLeague ? ChangeFor(rank, players) : 0;
        Settings.SetInt(RankKey, rank);
        Settings.SetInt(NewsKey, 1);
        Settings.SetInt(ChangeKey, change);
        Settings.SetInt(LeagueBeforeKey, (int)StoredLeague);
        Settings.SetInt("League_CurrentScore", score);
        Settings.SetInt(TypeKey, (int)kind);
    }

    /// <summary>
    /// The player has taken the prize or seen the end. The cloud learns their new league at once; the player is told by
    /// the next window.
    /// </summary>
    internal void SettleResult(int tournamentId)
    {
        Settings.SetInt(SettledKey, tournamentId);
        Settings.SetInt(ClaimedKey, 1);
        IsPrizeTaken = true;
        StoreLeague(LeagueAfterResult);
    }

    /// <summary>The last tournament that was settled. It must not begin again when the clock is set back.</summary>
    internal static bool IsSettled(string tournamentId) =>
        tournamentId == Settings.GetInt(SettledKey).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The player is being told of the result: they compete in the new league from now on, and the result is forgotten.
    /// </summary>
    public void ApplyResult()
    {
        var league = LeagueAfterResult;
        ForgetResult();
        Settings.Delete(TypeKey);
        League = league;
        StoreLeague(league);
    }

    private static void StoreLeague(LeagueType league)
    {
        StoredLeague = league;
        CloudGateway.Instance.SendLeague(league);
    }

    /// <summary>
    /// The result has been told, here or on another device. That one may have changed the league again since.
    /// </summary>
    internal void ForgetResult()
    {
        Settings.Delete(ChangeKey, LeagueBeforeKey, RankKey, NewsKey);
        League = StoredLeague;
    }
}
