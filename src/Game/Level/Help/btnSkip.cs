/*
 * Moves its object whenever the orientation changes while it is enabled: LandscapeLeft picks the
 * landscape position, any other value the portrait one.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Places the button that skips a help screen.</summary>
public sealed class btnSkip : Component
{
    public static btnSkip? instance;

    public Vector3 PortraitSkipBtnPosition, LandScapeSkipBtnPosition;

    protected override void OnCreate()
    {
        // The first one stays the instance; a later copy destroys its whole object, not just this
        // component.
        if (instance != null && instance != this) Destroy(Object);
        else instance = this;
    }

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += HandleOnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChanged;

    public void HandleOnOrientationChanged(int orientation) => Object.AnchoredPosition3 =
        orientation == OrientationDetector.LandscapeLeft ? LandScapeSkipBtnPosition : PortraitSkipBtnPosition;
}
