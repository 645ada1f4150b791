using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves and strikes that a player can have for watching a clip: once in a level, and a few times in a session.</summary>
public sealed class ComboOffer
{
    /// <summary>The session in which some were taken last, and how many.</summary>
    private static (int Session, int Count) taken;

    /// <summary>The offer stands beside the board.</summary>
    public bool IsOpen { get; private set; }

    public bool IsTaken { get; private set; }

    /// <summary>How many moves it brings. Players who have lost with it before get more.</summary>
    public static int Moves
    {
        get
        {
            var remote = FirebaseController.Instance.Config;
            return remote.power_combo_move_count + (Settings.GetInt(LevelController.ComboLossesKey) >= 2 ? remote.movesreduce_combopower_extramoves : 0);
        }
    }

    /// <summary>There is a clip, and the player has come far enough and has not had too many yet.</summary>
    public static bool IsPossible
    {
        get
        {
            var remote = FirebaseController.Instance.Config;
            var takenNow = taken.Session == SessionManager.Instance.SessionCount ? taken.Count : 0;
            return AdMobController.Instance.IsAdAvailable()
                && remote.power_combo_available == 1
                && takenNow < remote.power_combo_per_session
                && UserProfile.LastUnlockedLevel >= remote.power_combo_cap_level;
        }
    }

    /// <summary>Once it is open, it stays so until it is taken.</summary>
    public void OpenIfPossible()
    {
        if (!IsTaken && IsPossible) Open();
    }

    public void Open() => IsOpen = true;

    public void Take()
    {
        (IsOpen, IsTaken) = (false, true);
        var session = SessionManager.Instance.SessionCount;
        taken = (session, taken.Session == session ? taken.Count + 1 : 1);
    }
}
