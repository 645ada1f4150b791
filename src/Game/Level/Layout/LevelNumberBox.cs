using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the number of the level below the board. An upright window has another box for it than a wide one.
/// </summary>
public sealed class LevelNumberBox : Component
{
    public SceneObject? PortraitContainer,
        LandscapeContainer;

    protected override void OnEnable()
    {
        foreach (var box in (SceneObject?[])[PortraitContainer, LandscapeContainer])
            if (box != null)
                WriteNumber(box.Require("txt-level-no").Require<TextView>());
        OrientationDetector.OnOrientationChanged += ShowBox;
        ShowBox(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= ShowBox;

    private static void WriteNumber(TextView text) =>
        text.Text = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);

    private void ShowBox(Orientation orientation)
    {
        var isUpright = orientation == Orientation.Portrait;
        PortraitContainer.SetShown(isUpright);
        LandscapeContainer.SetShown(!isUpright);
    }
}
