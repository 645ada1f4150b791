using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clears the screen when a level has ended, so that the next one finds it as new.</summary>
public partial class LevelScreen
{
    public void ResetLevel()
    {
        // The lesson ends first: it has to put back the parts of the board that it has lit, as long as they exist.
        if (LevelRoot != null && LevelRoot.Get<LessonRunner>() is { } lesson)
            lesson.Enabled = false;
        ClipButtons.Moves.Hide();
        if (LevelController.Instance != null)
            LevelController.Instance.RemoveBoard();
        // Each is removed before the components that it uses.
        Remove<HintFinder>();
        Remove<Board>();
        Remove<LevelController>();

        StarBar.Clear(this);
        if (ScoreText != null)
            ScoreText.Text = "0";
        if (MovesText != null)
            MovesText.Text = "";
    }

    private void Remove<T>()
        where T : Component
    {
        if (LevelRoot != null)
            Destroy(LevelRoot.Get<T>());
    }

    /// <summary>Ends a level without a result, because it could not be read or the game leads elsewhere.</summary>
    public void Abandon()
    {
        if (Music != null)
            Music.Stop();
        ResetLevel();
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
        InputController.Instance.EnableInput();
        LevelExit.ShowMap();
    }
}
