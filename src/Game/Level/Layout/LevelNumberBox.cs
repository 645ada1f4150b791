using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the number of the level below the board. An upright window has another box for it than a wide one.
/// </summary>
public sealed class LevelNumberBox : Component
{
    private const string ScoreLabel = "txt-Score";

    private static readonly Color ScoreColour = Color.Parse("#20546d");

    public SceneObject? PortraitContainer,
        LandscapeContainer;

    protected override void OnEnable()
    {
        foreach (var container in (SceneObject?[])[PortraitContainer, LandscapeContainer])
            if (container != null)
                container.Require(ScoreLabel).Require<TextView>().Color = ScoreColour;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation)
    {
        var isUpright = orientation == OrientationDetector.Portrait;
        if (PortraitContainer != null)
            PortraitContainer.SetActive(isUpright);
        if (LandscapeContainer != null)
            LandscapeContainer.SetActive(!isUpright);
        var shown = isUpright ? PortraitContainer : LandscapeContainer;
        if (shown == null)
            return;
        shown.Require("txt-level-no").Require<TextView>().Text = UserProfile.CurrentLevel.ToString(
            CultureInfo.InvariantCulture
        );
        ShowScore(shown.Require(ScoreLabel).Require<TextView>());
    }

    /// <summary>This edition hides the label in its template, and shows the score at the head of the screen.</summary>
    private static void ShowScore(TextView label)
    {
        var board = LevelScreen.BuiltBoard;
        if (board == null || board.Score.Points < 1 || LevelScreen.Instance!.IsHelpOpen)
            return;
        // Points only show from the first match on.
        var points = board.Score.IsRevealed ? board.Score.Points : 0;
        label.Text = points.ToString("#,0", CultureInfo.InvariantCulture);
    }
}
