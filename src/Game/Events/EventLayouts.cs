using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A panel of event buttons: a row on a ground of its own when upright; in a wide window each button has its own place.</summary>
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
        if (Object.Get<ImageView>() is { } ground) ground.Enabled = !isWide;
        if (Object.Get<HorizontalLayout>() is { } row) row.Enabled = !isWide;
        foreach (var button in Object.Children)
        {
            if (button.Get<OrientedLevelPart>() is { } place) place.Enabled = isWide;
            if (button.Get<OrientedPosition>() is { } popup) popup.Enabled = isWide;
        }
    }
}

/// <summary>Where the offer of a power for a clip stands beside the board.</summary>
public sealed class VideoPowerPlace : Component
{
    private const float Delay = 1;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Apply;
        CallLater(nameof(ApplyCurrentOrientation), Delay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Apply;

    public void ApplyCurrentOrientation() => Apply(OrientationDetector.Instance.CurrentOrientation);

    private void Apply(int orientation)
    {
        var board = Board.Instance;
        var hasMorePowers = board != null && (board.Boss.IsInLevel || board.Trays.AreAsked);
        Object.AnchoredPosition = orientation == OrientationDetector.LandscapeLeft ? new Vector2(10, ScreenShape.Instance.IsExtraTall ? -447 : -475)
            : new Vector2(hasMorePowers ? -110 : -210, 15);
    }
}
