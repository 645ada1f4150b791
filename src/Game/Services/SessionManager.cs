namespace Pelloria.Game;

/// <summary>Counts how often the game was opened.</summary>
public sealed partial class SessionManager : Singleton<SessionManager>
{
    public static SessionManager instance => Instance;

    public int SessionCount = 1;
}
