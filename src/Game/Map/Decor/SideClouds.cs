using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps two clouds at the sides of the window when it is turned: each stands as far aside as an invisible marker.
/// </summary>
public sealed class SideClouds : Component
{
    /// <summary>Seconds after a turn until the markers have their new places.</summary>
    private const float Delay = 0.2f;

    public SceneObject? RightMarker,
        RightCloud,
        LeftMarker,
        LeftCloud;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        FollowMarkers();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(Orientation orientation) => CallLater(nameof(FollowMarkers), Delay);

    public void FollowMarkers()
    {
        Follow(RightCloud, RightMarker);
        Follow(LeftCloud, LeftMarker);
    }

    private static void Follow(SceneObject? cloud, SceneObject? marker)
    {
        if (cloud != null && marker != null)
            cloud.AnchoredPosition = cloud.AnchoredPosition with { X = marker.AnchoredPosition.X };
    }
}
