using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out a panel of event buttons beside a level. In an upright window they stand in a row on a ground; in a wide
/// one each has its own place.
/// </summary>
public sealed class EventPanelLayout : Component
{
    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        Apply(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    private void Apply(int orientation)
    {
        var isWide = orientation == OrientationDetector.LandscapeLeft;
        if (Object.Get<ImageView>() is { } ground)
            ground.Enabled = !isWide;
        if (Object.Get<HorizontalLayout>() is { } row)
            row.Enabled = !isWide;
        foreach (var button in Object.Children)
        {
            if (button.Get<OrientedLevelPart>() is { } place)
                place.Enabled = isWide;
            if (button.Get<OrientedPosition>() is { } popup)
                popup.Enabled = isWide;
        }
    }
}
