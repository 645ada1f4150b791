using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives a row or a column one set of distances in an upright window and another in a wide one.</summary>
public sealed class OrientedLayoutGroup : OrientationAdapter
{
    private const float Delay = 0.1f;

    /// <summary>Its object has a column, not a row.</summary>
    public bool IsVertical;
    public Padding PortraitPadding,
        LandscapePadding;
    public float PortraitSpacing,
        LandscapeSpacing;
    public Alignment PortraitAlignment,
        LandscapeAlignment;

    protected override void OnShown() => CallLater(nameof(Apply), Delay);

    public override void OnOrientationChanged(Orientation orientation) => CallLater(nameof(Apply), Delay);

    public void Apply()
    {
        LineLayout? line = IsVertical ? Object.Get<VerticalLayout>() : Object.Get<HorizontalLayout>();
        if (line == null)
            return;
        line.Padding = IsLandscape ? LandscapePadding : PortraitPadding;
        line.Spacing = IsLandscape ? LandscapeSpacing : PortraitSpacing;
        line.Align = IsLandscape ? LandscapeAlignment : PortraitAlignment;
    }
}
