using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Records a win before the board celebrates it: whoever closes the game during the show has won all the same.
/// </summary>
public sealed partial class ClosingSequence
{
    private IEnumerator<Wait> UnlockNextLevel()
    {
        if (UserProfile.Instance == null) yield break;
        UserProfile.Instance.UnlockLevelAfter(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        if (LevelScreen.Instance!.RunsLevels) LevelController.Instance!.NoteWin();
    }
}
