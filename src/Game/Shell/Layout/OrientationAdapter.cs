using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of components that change a part of a screen between upright and wide windows: its place, its size, its
/// picture. They have a value for each, and apply the one of the present layout when they are shown and whenever the
/// layout changes.
/// </summary>
public abstract class OrientationAdapter : Component
{
    /// <summary>Width of the wide canvas for which templates are drawn.</summary>
    private const float WideCanvasWidth = 1136;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OnShown();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    /// <param name="orientation"><see cref="Orientation.Portrait"/> or
    /// <see cref="Orientation.Landscape"/>.</param>
    public abstract void OnOrientationChanged(Orientation orientation);

    /// <summary>Its object is shown. Override this to apply the values later, or not at all.</summary>
    protected virtual void OnShown() => OnOrientationChanged(Current);

    protected static Orientation Current => OrientationDetector.Instance.CurrentOrientation;

    protected static bool IsLandscape => OrientationDetector.IsLandscape;

    /// <summary>
    /// The window's width divided by its height, for parts that grow with the width. Rounded down, in steps of one unit
    /// of the wide canvas.
    /// </summary>
    protected static float WidthByHeight =>
        MathF.Truncate(Stage.Current.View.Aspect * WideCanvasWidth) / WideCanvasWidth;

    /// <summary>Picks the value of a layout.</summary>
    protected static T Choose<T>(Orientation orientation, T upright, T wide) =>
        orientation == Orientation.Landscape ? wide : upright;
}
