using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the number of the next level readable on the map of a tournament. There the player's pin stands above its own
/// level, leans to the side that the road does not take, and never leaves the window.
/// </summary>
/// <param name="pin">Its part "Content" leans. The pin itself stays at its level.</param>
internal sealed class PinLean(SceneObject pin)
{
    internal const float UsualTime = 0.3f;

    /// <summary>How far the pin leans aside, and how much room it keeps to the edge of the window.</summary>
    private const float LeanWidth = 65,
        Rim = 4;

    /// <summary>How much the pin rises for each unit that it cannot lean as it should.</summary>
    private const float RiseForWidth = 0.5f;

    /// <summary>A next level that lies less than this to the side is right above the pin's own.</summary>
    private const float StraightUp = 30;

    /// <summary>Height of the pin as long as there is room beside the number.</summary>
    private readonly float usualHeight = pin.Find("Content") is { } content ? content.AnchoredPosition.Y : 0;

    /// <summary>
    /// The level button, or the treasure, at which the pin stands or to which it walks; null until it has leant.
    /// </summary>
    private SceneObject? standsAt;

    /// <summary>
    /// How far the pin would lean if the window had room for it: to the left below 0, to the right above.
    /// </summary>
    private float wantedLean;

    /// <summary>The next level lies right above the pin's own, so it can lean to either side.</summary>
    private bool isNextLevelAbove;

    /// <param name="next">The next level, or the treasure behind the last one.</param>
    /// <param name="level">The pin's own level.</param>
    public void LeanAwayFrom(SceneObject next, SceneObject level, float time)
    {
        var wayToRight = next.LocalPosition.X - level.LocalPosition.X;
        isNextLevelAbove = MathF.Abs(wayToRight) < StraightUp;
        Lean(level, wayToRight > 0 ? -LeanWidth : LeanWidth, time);
    }

    public void StandUpright(SceneObject treasure, float time) => Lean(treasure, 0, time);

    /// <summary>The window has changed, and may have more room or less.</summary>
    public void Repeat()
    {
        if (standsAt != null)
            Lean(standsAt, wantedLean, UsualTime);
    }

    /// <param name="lean">As <see cref="wantedLean"/>.</param>
    private void Lean(SceneObject place, float lean, float time)
    {
        (standsAt, wantedLean) = (place, lean);
        if (pin.Find("Content") is not { Rect: { } rect } content)
            return;
        var (farthestLeft, farthestRight) = RoomAt(place, rect.Size.X / 2 + Rim);
        var hasRoom = lean >= farthestLeft && lean <= farthestRight;
        var leansToOtherSide = isNextLevelAbove && !hasRoom;
        var bestLean = leansToOtherSide ? -lean : lean;

        // In a narrow window the road turns near the edge. A pin that cannot lean as far as it should stands higher, so
        // that it does not cover the number.
        var possibleLean = Math.Max(farthestLeft, Math.Min(farthestRight, bestLean));
        var rise = Math.Abs(bestLean - possibleLean) * RiseForWidth;
        content.DoAnchorPos(new Vector2(possibleLean, usualHeight + rise), time).SetEase(Ease.OutSine);
    }

    /// <summary>
    /// How far the pin can lean to either side without being cut off by the window: to the left below 0, unless even an
    /// upright pin would be cut off.
    /// </summary>
    /// <param name="halfWidth">Of the pin with its rim.</param>
    private (float Left, float Right) RoomAt(SceneObject place, float halfWidth)
    {
        var view = Stage.Current.View;
        // The pin may still be on its way. The window's edges are measured as they will lie from there.
        var wayToGo = place.Position - pin.Position;
        var leftEdge = new Vector3(view.ToWorld(Vector2.Zero), 0) - wayToGo;
        var rightEdge = new Vector3(view.ToWorld(view.Pixels), 0) - wayToGo;
        return (pin.ToLocal(leftEdge).X + halfWidth, pin.ToLocal(rightEdge).X - halfWidth);
    }
}
