using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places the button that skips a help screen, upright and wide. No template of this edition holds it: see
/// <see cref="LessonBox"/>.
/// </summary>
public sealed class SkipButton : Component
{
    public static SkipButton? Instance;

    public Vector3 PortraitPosition,
        LandscapePosition;

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
            Destroy(Object);
        else
            Instance = this;
    }

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void OnOrientationChanged(int orientation) =>
        Object.AnchoredPosition3 =
            orientation == OrientationDetector.LandscapeLeft ? LandscapePosition : PortraitPosition;
}
