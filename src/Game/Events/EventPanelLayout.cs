using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out a panel of event buttons. Only the sample scene "EventPanel" has one. In an upright window they stand in a
/// row on a ground; in a wide one each has its own place.
/// </summary>
public sealed class EventPanelLayout : Component
{
    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        Apply(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    private void Apply(Orientation orientation)
    {
        var isWide = orientation == Orientation.Landscape;
        if (Object.Get<ImageView>() is { } ground)
            ground.Enabled = !isWide;
        if (Object.Get<HorizontalLayout>() is { } row)
            row.Enabled = !isWide;
        // Either of these components gives a button a place of its own, so both are off while the row places them.
        foreach (var button in Object.Children)
        {
            if (button.Get<OrientedLevelPart>() is { } levelPart)
                levelPart.Enabled = isWide;
            if (button.Get<OrientedPosition>() is { } position)
                position.Enabled = isWide;
        }
    }
}
