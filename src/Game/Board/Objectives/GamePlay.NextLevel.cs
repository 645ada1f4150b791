using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Takes a win down before the board celebrates it: whoever closes the game during the show has won all the same.</summary>
public partial class GamePlay
{
    /// <summary>The special content being played; empty on the levels of the map.</summary>
    private static string RunningTheme =>
        UserProfile.instance == null ? "" : UserProfile.instance.GetCurrentRunningSpecialTheme();

    private IEnumerator<Wait> UnlockNextLevel()
    {
        if (UserProfile.instance == null) yield break;
        UserProfile.instance.OpenLevelAfter(UserProfile.CurrentLevel, RunningTheme);
        if (GamePlayUI.instance!.RunsLevels) GameProcess.instance!.NoteWin();
    }
}
