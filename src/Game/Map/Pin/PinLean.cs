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
    internal const float DefaultTime = 0.3f;

    /// <summary>How far the pin leans aside, and how much room it keeps to the edge of the window.</summary>
    private const float LeanWidth = 65,
        Rim = 4;

    /// <summary>A next level that lies less than this to the side is right above the pin's own.</summary>
    private const float StraightUp = 30;

    /// <summary>How the pin is to stand. Leans go to the left below 0, and to the right above.</summary>
    /// <param name="Place">The level button, or the treasure, at which it stands or to which it walks.</param>
    /// <param name="Lean">How far it leans if the window has room for it.</param>
    /// <param name="CanLeanBothWays">The next level lies right above: the other side is as good.</param>
    private sealed record Stand(SceneObject Place, float Lean, bool CanLeanBothWays);

    /// <summary>
    /// How far the pin can lean to each side before the window cuts it off: say, from -400 to 20 near the right edge.
    /// </summary>
    private readonly record struct Room(float Left, float Right)
    {
        internal bool Holds(float lean) => Left <= lean && lean <= Right;

        internal float NearestTo(float lean) => Math.Max(Left, Math.Min(Right, lean));
    }

    /// <summary>Height of the pin as long as there is room beside the number.</summary>
    private readonly float defaultHeight = pin.Find("Content") is { } content ? content.AnchoredPosition.Y : 0;

    /// <summary>Null until the pin has been told how to stand.</summary>
    private Stand? lastStand;

    /// <param name="next">The next level, or the treasure behind the last one.</param>
    /// <param name="level">The pin's own level.</param>
    public void LeanAwayFrom(SceneObject next, SceneObject level, float time)
    {
        var wayToRight = next.LocalPosition.X - level.LocalPosition.X;
        var lean = wayToRight > 0 ? -LeanWidth : LeanWidth;
        Take(new Stand(level, lean, CanLeanBothWays: MathF.Abs(wayToRight) < StraightUp), time);
    }

    public void StandUpright(SceneObject treasure, float time) =>
        Take(new Stand(treasure, Lean: 0, CanLeanBothWays: false), time);

    /// <summary>The window has changed, and may have more room or less.</summary>
    public void Repeat()
    {
        if (lastStand is { } stand && stand.Place != null)
            Take(stand, DefaultTime);
    }

    private void Take(Stand stand, float time)
    {
        lastStand = stand;
        if (pin.Find("Content") is not { Rect: { } rect } content)
            return;

        var room = RoomAt(stand.Place, rect.Size.X / 2 + Rim);
        var turnsAround = stand.CanLeanBothWays && !room.Holds(stand.Lean);
        var wantedLean = turnsAround ? -stand.Lean : stand.Lean;
        var lean = room.NearestTo(wantedLean);

        // A pin that cannot lean as far as it should would cover the number: it stands higher, by half of what is
        // missing.
        var raise = Math.Abs(wantedLean - lean) / 2;
        content.DoAnchorPos(new Vector2(lean, defaultHeight + raise), time).SetEase(Ease.OutSine);
    }

    /// <param name="place">Where the pin will stand. It may still be on its way there.</param>
    /// <param name="halfWidth">Of the pin with its rim.</param>
    private Room RoomAt(SceneObject place, float halfWidth)
    {
        var view = Stage.Current.View;
        var leftEdge = new Vector3(view.ToWorld(Vector2.Zero), 0);
        var rightEdge = new Vector3(view.ToWorld(view.Pixels), 0);
        return new Room(WayTo(leftEdge) + halfWidth, WayTo(rightEdge) - halfWidth);

        // From the place, and not from where the pin is now.
        float WayTo(Vector3 edge) => pin.ToLocal(edge).X - pin.ToLocal(place.Position).X;
    }
}
