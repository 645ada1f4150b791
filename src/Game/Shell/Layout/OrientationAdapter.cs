using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A part of a screen that sits, turns or grows differently in a wide window. It has two sets of values and applies the
/// one of the present layout when it is shown and whenever the layout changes.
/// </summary>
public abstract class OrientationAdapter : Component
{
    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OnShown();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public abstract void OnOrientationChanged(int orientation);

    protected virtual void OnShown() => OnOrientationChanged(Current);

    protected static int Current => OrientationDetector.Instance.CurrentOrientation;

    protected static bool IsLandscape => OrientationDetector.IsLandscape;

    /// <summary>Picks by layout; null for a value that is none.</summary>
    protected static T? Choose<T>(int orientation, T upright, T wide) where T : struct => orientation switch
    {
        OrientationDetector.Portrait => upright,
        OrientationDetector.LandscapeLeft => wide,
        _ => null,
    };
}
