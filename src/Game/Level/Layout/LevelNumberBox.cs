using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the number of the level and the player's score beside the board. An upright window has another box for them
/// than a wide one.
/// </summary>
public sealed class LevelBanner : Component
{
    private static readonly Color ScoreColour = Color.Parse("#20546d");

    public SceneObject? PortraitContainer,
        LandscapeContainer;

    protected override void OnEnable()
    {
        foreach (var container in (SceneObject?[])[PortraitContainer, LandscapeContainer])
            if (container != null)
                container.Require("txt-Score").Require<TextView>().Color = ScoreColour;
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
        if (LevelScreen.BuiltBoard is not { Score.Points: >= 1 } board || LevelScreen.Instance!.IsHelpOpen)
            return;
        shown.Require("txt-Score").Require<TextView>().Text =
            // Points only show from the first match on.
            board.Score.IsRevealed
                ? board.Score.Points.ToString("##,#", CultureInfo.InvariantCulture)
                : "0";
    }
}
