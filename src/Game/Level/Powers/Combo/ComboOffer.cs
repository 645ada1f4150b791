using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides whether a level offers the "combo": extra moves and strikes of a power, for watching an advertising clip. A
/// player can take it once in a level, and a few times in a session.
/// </summary>
public sealed class ComboOffer
{
    /// <summary>
    /// Settings key: how often the player has lost since the last win, although a clip had brought moves and strikes.
    /// </summary>
    private const string LossesKey = "LevelFailedWithComboPower";

    /// <summary>The session in which a combo was taken last, and how many were taken in it.</summary>
    [PerPlayer]
    private static int lastSession,
        takenInLastSession;

    // ---- In this level ----

    /// <summary>The offer stands on the level's screen.</summary>
    public bool IsOpen { get; private set; }

    public bool IsAccepted { get; private set; }

    /// <summary>Opens the offer if there is a clip for it. From then on it stays open until it is taken.</summary>
    public void OpenIfPossible()
    {
        if (!IsAccepted && IsPossible)
            Open();
    }

    public void Open() => IsOpen = true;

    public void Accept()
    {
        (IsOpen, IsAccepted) = (false, true);
        // First, as AcceptedThisSession compares the last session with this one.
        takenInLastSession = AcceptedThisSession + 1;
        lastSession = SessionManager.Instance.SessionCount;
    }

    // ---- In which levels ----

    /// <summary>There is a clip, and the player has come far enough and has not had too many yet.</summary>
    public static bool IsPossible
    {
        get
        {
            var remote = FirebaseController.Instance.Config;
            var mayTakeMore = AcceptedThisSession < remote.CombosPerSession;
            return AdMobController.Instance.IsClipAvailable()
                && remote.ComboSwitch == 1
                && mayTakeMore
                && UserProfile.LastUnlockedLevel >= remote.FirstComboLevel;
        }
    }

    private static int AcceptedThisSession =>
        lastSession == SessionManager.Instance.SessionCount ? takenInLastSession : 0;

    // ---- More moves after losses ----

    /// <summary>How many moves a combo brings. Players who have lost twice in spite of one get more.</summary>
    public static int Moves
    {
        get
        {
            var remote = FirebaseController.Instance.Config;
            var hasLostTwice = Settings.GetInt(LossesKey) >= 2;
            return remote.ComboMoves + (hasLostTwice ? remote.ComboMovesAfterLosses : 0);
        }
    }

    /// <summary>
    /// The player has lost a level in spite of a combo. Only losses in levels with <see cref="FewerMoves"/> are
    /// counted.
    /// </summary>
    internal static void CountLoss() => Settings.Increment(LossesKey);

    /// <summary>The player has won a level.</summary>
    internal static void ResetLosses() => Settings.SetInt(LossesKey, 0);
}
