using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clears the screen when a level has ended, so that the next one finds it as new.</summary>
public partial class LevelScreen
{
    /// <summary>The parts of the star panel that show which stars have been reached.</summary>
    private static readonly string[] ReachedStarParts =
    [
        "star-panel-1/star-enable",
        "star-panel-2/star-enable",
        "star-panel-3/star-enable",
    ];

    public void ResetLevel()
    {
        // The lesson goes first: it has to put back the parts of the board that it has lit, as long as they exist.
        if (LevelRoot != null && LevelRoot.Get<LessonRunner>() is { } lesson)
            lesson.Abort();
        ClipButtons.Moves.Hide();
        if (LevelController.Instance != null)
            LevelController.Instance.RemoveBoard();
        ClearStars();
        if (ScoreText != null)
            ScoreText.Text = "0";
        if (MovesText != null)
            MovesText.Text = "";
        if (LevelRoot == null)
            return;
        Remove<HintFinder>();
        Remove<Board>();
        Remove<LevelController>();
        // Once more: until now the board may have gone on filling the bar.
        EmptyStarBar();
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

    /// <summary>No star has been reached: hides their marks and their glow, and empties the bar.</summary>
    private void ClearStars()
    {
        if (TopPanel != null)
            foreach (var glow in StarFigures.All)
                TopPanel.ShowPart(glow, false);
        if (StarPanel == null)
            return;
        EmptyStarBar();
        foreach (var part in ReachedStarParts)
        {
            if (StarPanel.Find(part) is not { } star)
                continue;
            star.SetActive(false);
            if (star.Get<ImageView>() is { } image)
                image.Enabled = false;
        }
    }

    private void EmptyStarBar()
    {
        var fill = StarBar;
        if (fill == null)
            return;
        fill.FillAmount = 0;
        fill.Enabled = false;
    }

    private void Remove<T>()
        where T : Component
    {
        var part = LevelRoot!.Get<T>();
        if (part != null)
            Destroy(part);
    }
}
