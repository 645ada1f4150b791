/*
 * Copies the horizontal place of each marker to its cloud, at once when enabled and again 0.2
 * seconds after each change of orientation. The event is static, so the subscription is dropped on
 * disable, or it would go on calling a disabled component.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps two clouds at the sides of the window, where markers are that turn with it.</summary>
public sealed class SideClouds : Component
{
    private const float Delay = 0.2f;

    public SceneObject? RightMarker, RightCloud, LeftMarker, LeftCloud;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        FollowMarkers();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation) => CallLater(nameof(FollowMarkers), Delay);

    public void FollowMarkers()
    {
        Follow(RightCloud, RightMarker);
        Follow(LeftCloud, LeftMarker);
    }

    private static void Follow(SceneObject? cloud, SceneObject? marker)
    {
        // Only X is taken over, so the cloud keeps its height; a pair with either half unset is
        // skipped.
        if (cloud != null && marker != null) cloud.AnchoredPosition = cloud.AnchoredPosition with { X = marker.AnchoredPosition.X };
    }
}
