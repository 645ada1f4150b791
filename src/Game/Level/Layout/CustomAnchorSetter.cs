using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Holds an element at another place of its parent when the window is wide (L) than when it is upright (P).</summary>
public sealed class CustomAnchorSetter : Component
{
    private const string Powers = "Powers-Panel";

    public bool doUpdatePosition, doUpdateOffset, doUpdatePivot, doUpdateSizeDelta;

    public Vector2 Anchor_min_P, Anchor_max_P, Pivot_P, Position_P, size_P, offsetMax_P, offsetMin_P;
    public Vector2 Anchor_min_L, Anchor_max_L, Pivot_L, Position_L, size_L, offsetMax_L, offsetMin_L;

    private RectLayout currentRect = null!;

    protected override void OnEnable()
    {
        currentRect = Object.AddRect();
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OnOrientationChange();
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        if (Object.Name == "Power-Container") doUpdatePosition = false;
    }

    public void OnOrientationChange()
    {
        // Behind a result it must stay where it was hidden.
        if (Object.Name == Powers && StackManager.instance.PeekScreenName() is ScreenNames.LevelComplete or ScreenNames.LevelFail) return;
        (currentRect.AnchorMax, currentRect.AnchorMin) = IsWide ? (Anchor_max_L, Anchor_min_L) : (Anchor_max_P, Anchor_min_P);
        if (doUpdateOffset) (currentRect.OffsetMax, currentRect.OffsetMin) = IsWide ? (offsetMax_L, offsetMin_L) : (offsetMax_P, offsetMin_P);
        if (doUpdatePivot) currentRect.Pivot = IsWide ? Pivot_L : Pivot_P;
        if (doUpdatePosition) currentRect.AnchoredPosition = IsPausedPowerPanel ? PausedPlace : IsWide ? Position_L : Position_P;
        if (doUpdateSizeDelta) currentRect.SizeDelta = IsWide ? size_L : size_P;
    }

    public void UpdateForPowerPanel()
    {
        doUpdatePosition = !IsPausedPowerPanel;
        if (!doUpdatePosition) Object.AnchoredPosition = PausedPlace;
    }

    private void OnOrientationChanged(int orientation) => OnOrientationChange();

    private bool IsPausedPowerPanel => Object.Name == Powers && GamePlayUI.instance != null && GamePlayUI.instance.isGamePaused;

    private static Vector2 PausedPlace => IsWide ? new Vector2(500, -125) : new Vector2(0, -250);

    private static bool IsWide => OrientationDetector.instance.currentOrientation == OrientationDetector.LandscapeLeft;
}
