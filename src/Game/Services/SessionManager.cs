namespace Pelloria.Game;

/// <summary>Counts how often the game was opened.</summary>
public sealed partial class SessionManager : Singleton<SessionManager>
{
    public static SessionManager instance => Instance;

    public int SessionCount = 1;

    // Players who go on winning in a row: noted once a session.
    public bool isTrophy_UserProperty_Logged;
    public int UserProperty_logged_session, _start_trophy_count, trophyCount;
}
