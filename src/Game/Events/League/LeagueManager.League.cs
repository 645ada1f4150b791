using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's league. It changes with the result of a tournament. A player with two devices can have two leagues for
/// a while: one device has told them of their rise to silver, and the other still runs the tournament that they joined
/// in bronze. There they compete in bronze until it is over.
/// </summary>
public sealed partial class LeagueManager
{
    /// <summary>Settings key: the player's own league, as a number.</summary>
    private const string LeagueKey = "CurrentLeagueStatus";

    /// <summary>The league in which the player competes on this device.</summary>
    public LeagueType League { get; private set; } = LeagueType.Bronze;

    /// <summary>The league that the player belongs to, whatever this device still runs.</summary>
    internal static LeagueType OwnLeague
    {
        get
        {
            var stored = Settings.GetInt(LeagueKey, (int)LeagueType.Bronze);
            return (LeagueType)Math.Clamp(stored, (int)LeagueType.Bronze, (int)LeagueType.Ruby);
        }
        private set => Settings.SetInt(LeagueKey, (int)value);
    }

    /// <summary>The league that the cloud calls so; 0 for any other text.</summary>
    internal static LeagueType ParseLeague(string name) =>
        (LeagueType)(Array.IndexOf(Enum.GetNames<LeagueType>(), name) + 1);

    // ---- The cloud and the developer panel change it ----

    /// <summary>
    /// The cloud says which league the player belongs to. A tournament that runs goes on in the old one.
    /// </summary>
    internal void SetOwnLeague(LeagueType league)
    {
        OwnLeague = league;
        var hasPlace = Running is { TournamentId: not 0 };
        if (!hasPlace)
            League = league;
    }

    /// <summary>
    /// The cloud says in which league the player has joined the tournament. They compete there until it is over.
    /// </summary>
    internal void CompeteIn(LeagueType league)
    {
        if (league == League)
            return;
        League = league;
        if (MapScreen.Instance != null)
            MapLeagueShield.RefreshOnMap();
    }

    /// <summary>The player belongs to this league and competes in it, whatever tournament runs.</summary>
    internal void MoveTo(LeagueType league) => League = OwnLeague = league;

    // ---- The result of a tournament changes it ----

    /// <summary>The tournament is over, and the player's last place is known.</summary>
    internal void KeepResult(LeagueTournamentType kind, int rank, int score, int players)
    {
        // If the two leagues differ, the player has risen or fallen since they joined, on another device. This result
        // changes nothing then.
        var change = League == OwnLeague ? ChangeFor(rank, players) : 0;
        StoredLeagueResult.Store(rank, score, leagueBefore: OwnLeague, change);
        StoreKind(kind);
    }

    /// <summary>
    /// The player has taken the prize, or seen that there is none. The cloud learns their new league at once; the
    /// player is told by the next window.
    /// </summary>
    internal static void SettleResult(int tournamentId)
    {
        StoredLeagueResult.NoteSettled(tournamentId);
        StoreOwnLeague(StoredLeagueResult.LeagueAfter);
    }

    /// <summary>
    /// The player is being told of the result: they compete in the new league from now on, and the result is forgotten.
    /// </summary>
    public void ApplyResult()
    {
        var league = StoredLeagueResult.LeagueAfter;
        StoredLeagueResult.Forget();
        Settings.Delete(TypeKey);
        League = league;
        StoreOwnLeague(league);
    }

    private static void StoreOwnLeague(LeagueType league)
    {
        OwnLeague = league;
        LeagueInCloud.Send(league);
    }

    /// <summary>
    /// Another device has told the player of the result, and may have changed the league again since.
    /// </summary>
    internal void ForgetResult()
    {
        StoredLeagueResult.Forget();
        League = OwnLeague;
    }
}
