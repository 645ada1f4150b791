using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts an element in its place for an upright or a wide window, and in others if that is very long or nearly square.
/// </summary>
public sealed class OrientedPosition : OrientationAdapter
{
    /// <summary>Longer side of the window by the shorter one: up to this it is nearly square.</summary>
    private const float SquareRatio = 1.65f;

    private const float Delay = 0.2f;

    /// <summary>
    /// Whether there are usual places. They also count for long or square windows without places of their own.
    /// </summary>
    public bool SetsPosition;
    public Vector2 LandscapePosition,
        PortraitPosition;

    /// <summary>Whether there are places for a very long window.</summary>
    public bool SetsPositionExtraTall;
    public Vector2 LandscapePositionExtraTall,
        PortraitPositionExtraTall;

    /// <summary>Whether there are places for a window that is nearly square.</summary>
    public bool SetsPositionSquare;
    public Vector2 LandscapePositionSquare,
        PortraitPositionSquare;

    /// <summary>Follows a change of the window a moment later. When it is shown, it takes its place at once.</summary>
    public bool IsDelayed;

    public override void OnOrientationChanged(Orientation orientation)
    {
        if (IsDelayed)
            StartRoutine(ApplyLater(orientation));
        else
            Apply(orientation);
    }

    protected override void OnShown() => Apply(Current);

    /// <summary>
    /// If the window changes again meanwhile, both changes are applied, one after the other: the last one counts.
    /// </summary>
    private IEnumerator<Wait> ApplyLater(Orientation orientation)
    {
        yield return Wait.Seconds(Delay);
        Apply(orientation);
    }

    private void Apply(Orientation orientation)
    {
        var ratio = DeviceScreen.LongerByShorter;
        if (SetsPositionExtraTall && ratio > ScreenShape.ExtraTallRatio)
            Place(orientation, PortraitPositionExtraTall, LandscapePositionExtraTall);
        else if (SetsPositionSquare && ratio <= SquareRatio)
            Place(orientation, PortraitPositionSquare, LandscapePositionSquare);
        else if (SetsPosition)
            Place(orientation, PortraitPosition, LandscapePosition);
    }

    private void Place(Orientation orientation, Vector2 upright, Vector2 wide) =>
        Object.AnchoredPosition = Choose(orientation, upright, wide);
}
