using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the <see cref="OrientationDetector"/> when the player has changed the window's shape: once a frame, however
/// often it changes.
/// </summary>
public sealed class WindowShapeWatcher : Component
{
    private bool isCheckDue;

    protected override void OnEnable() => Stage.Current.View.Resized += OnResized;

    protected override void OnDisable() => Stage.Current.View.Resized -= OnResized;

    public void FollowWindowOnce()
    {
        isCheckDue = false;
        if (OrientationDetector.HasInstance)
            OrientationDetector.Instance.FollowWindow();
    }

    private void OnResized()
    {
        if (isCheckDue)
            return;
        isCheckDue = true;
        CallLater(nameof(FollowWindowOnce), 0);
    }
}
