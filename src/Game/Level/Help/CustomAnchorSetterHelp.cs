using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds an element of a help screen at its place for the window's shape.</summary>
public sealed class CustomAnchorSetterHelp : OrientedRect
{
    protected override void OnEnable()
    {
        base.OnEnable();
        CallLater(nameof(CheckForPowerPanel), 0.6f);
    }

    /// <summary>The box of powers is put in its place once the screen has come in, and then turns with the window.</summary>
    public void CheckForPowerPanel()
    {
        if (Object.Name != "Power-Container") return;
        Object.AnchoredPosition = IsWide ? new Vector2(200, -30) : new Vector2(30, -150);
        doUpdatePosition = true;
    }
}

/// <summary>Places the button that skips a help screen.</summary>
public sealed class btnSkip : Component
{
    public static btnSkip? instance;

    public Vector3 PortraitSkipBtnPosition, LandScapeSkipBtnPosition;

    protected override void OnCreate()
    {
        if (instance != null && instance != this) Destroy(Object);
        else instance = this;
    }

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += HandleOnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChanged;

    public void HandleOnOrientationChanged(int orientation) => Object.AnchoredPosition3 =
        orientation == OrientationDetector.LandscapeLeft ? LandScapeSkipBtnPosition : PortraitSkipBtnPosition;
}
