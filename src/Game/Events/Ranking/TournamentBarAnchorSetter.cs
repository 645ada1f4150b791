/*
 * Lays out its object's rect from one of two sets of values, picked by whether the level has a
 * boss. Enabling it and each reported turn of the device schedule SetAnchors by name, which reads
 * boss and orientation only when it runs.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where the bar of a tournament stands beside the board: with a boss (B), whose health takes room, or without (R).</summary>
public sealed class TournamentBarAnchorSetter : Component
{
    /// <summary>By then it is known what the level has.</summary>
    private const float StartDelay = 0.6f;

    private const float TurnDelay = 0.05f, WideHeight = -10;

    /// <summary>
    /// The anchors are written in any case; each of these switches on one further group of values.
    /// </summary>
    public bool doUpdatePosition, doUpdateOffset, doUpdatePivot, doUpdateSizeDelta;

    public Vector2 Anchor_min_B, Anchor_max_B, Pivot_B, Position_B, size_B, offsetMax_B, offsetMin_B;
    public Vector2 Anchor_min_R, Anchor_max_R, Pivot_R, Position_R, size_R, offsetMax_R, offsetMin_R;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += HandleOnOrientationChanged;
        CallLater(nameof(SetAnchors), StartDelay);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChanged;

    public void HandleOnOrientationChanged(int orientation) => CallLater(nameof(SetAnchors), TurnDelay);

    public void SetAnchors()
    {
        // Without a GamePlay instance the level counts as one without a boss.
        var hasBoss = GamePlay.instance != null && GamePlay.instance.totalBoss >= 1;
        var rect = Object.AddRect();
        (rect.AnchorMax, rect.AnchorMin) = hasBoss ? (Anchor_max_B, Anchor_min_B) : (Anchor_max_R, Anchor_min_R);
        if (doUpdateOffset) (rect.OffsetMax, rect.OffsetMin) = hasBoss ? (offsetMax_B, offsetMin_B) : (offsetMax_R, offsetMin_R);
        if (doUpdatePivot) rect.Pivot = hasBoss ? Pivot_B : Pivot_R;
        // With a boss the orientation plays no part; without one, LandscapeLeft replaces only Y,
        // so (40, 25) becomes (40, -10).
        if (doUpdatePosition) rect.AnchoredPosition = hasBoss ? Position_B : IsWide ? Position_R with { Y = WideHeight } : Position_R;
        if (doUpdateSizeDelta) rect.SizeDelta = hasBoss ? size_B : size_R;
    }

    private static bool IsWide => OrientationDetector.instance.currentOrientation == OrientationDetector.LandscapeLeft;
}
