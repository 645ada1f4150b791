using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Records a win before the board celebrates it: whoever closes the game during the show has won all the same.
/// </summary>
public sealed partial class ClosingSequence
{
    private IEnumerator<Wait> UnlockNextLevel()
    {
        if (UserProfile.instance == null) yield break;
        UserProfile.instance.UnlockLevelAfter(UserProfile.CurrentLevel, UserProfile.RunningEvent);
        if (GamePlayUI.instance!.RunsLevels) GameProcess.instance!.NoteWin();
    }
}
