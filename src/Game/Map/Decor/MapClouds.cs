using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps two clouds at the sides of the window, where markers are that turn with it.</summary>
public sealed class EpisodeCloudSetter : Component
{
    private const float Delay = 0.2f;

    public SceneObject? rightCloudPos, rightCloud, leftCloudPos, leftCloud;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OrientationDetector_OnOrientationChanged;
        ChangePosition();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OrientationDetector_OnOrientationChanged;

    public void OrientationDetector_OnOrientationChanged(int orientation) => CallLater(nameof(ChangePosition), Delay);

    public void ChangePosition()
    {
        Follow(rightCloud, rightCloudPos);
        Follow(leftCloud, leftCloudPos);
    }

    private static void Follow(SceneObject? cloud, SceneObject? marker)
    {
        if (cloud != null && marker != null) cloud.AnchoredPosition = cloud.AnchoredPosition with { X = marker.AnchoredPosition.X };
    }
}
