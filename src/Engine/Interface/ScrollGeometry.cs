using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A rectangle by its lower left corner and its size.</summary>
internal readonly record struct ScrollBox(Vector2 Min, Vector2 Size)
{
    internal Vector2 Max => Min + Size;
}

/// <summary>
/// How the content of a <see cref="ScrollView"/> lies in what is seen of it, in the units of the view.
/// </summary>
/// <param name="Pivot">Where a content that is smaller than the view rests in it, in shares of the free room.</param>
internal readonly record struct ScrollGeometry(ScrollBox View, ScrollBox Content, Vector2 Pivot)
{
    /// <summary>A way that is shorter than this is none.</summary>
    private const float Tolerance = 1e-3f;

    /// <param name="roomBelow">How much farther than its lower edge the content may be moved into the view.</param>
    /// <returns>None without a content, and if it or its parent has no rectangle.</returns>
    internal static ScrollGeometry? Find(SceneObject? content, float roomBelow)
    {
        if (content == null || content.Rect is not { } inner || content.Parent is not { Rect: { } outer })
            return null;
        var scale = new Vector2(content.LocalScale.X, content.LocalScale.Y);
        var place = new Vector2(content.LocalPosition.X, content.LocalPosition.Y);
        // The room counts as a part of the content, below its lower edge.
        var room = new Vector2(0, roomBelow);
        return new ScrollGeometry(
            View: new ScrollBox(outer.Min, outer.Size),
            Content: new ScrollBox(place + inner.Min * scale - room, inner.Size * scale + room),
            inner.Pivot
        );
    }

    /// <summary>
    /// Which part of the content is seen: 0,0 is its lower left end, 1,1 the upper right one. A content that is not
    /// larger than the view shows its left and upper end.
    /// </summary>
    internal Vector2 Normalized
    {
        get
        {
            var hidden = Content.Size - View.Size;
            var hiddenBefore = View.Min - Content.Min;
            return new Vector2(
                hidden.X > 0 ? hiddenBefore.X / hidden.X : 0,
                hidden.Y > 0 ? hiddenBefore.Y / hidden.Y : 1
            );
        }
    }

    /// <summary>How far the content has to move to show another part of it.</summary>
    internal Vector2 OffsetTo(Vector2 normalized)
    {
        var hidden = Vector2.Max(Content.Size - View.Size, Vector2.Zero);
        return View.Min - normalized * hidden - Content.Min;
    }

    /// <summary>
    /// How far the content moves while the bar at a place is moved by 1: the other way, and farther, as the content is
    /// longer than the view. It is 0,-3 for the bar at the right edge if the content is three times as high.
    /// </summary>
    /// <returns>None if there is no bar at this place.</returns>
    internal Vector2? BarDragRatioAt(Vector2 place, ScrollView view)
    {
        if (view.BarReach <= 0)
            return null;
        var isAtRightEdge = place.X > View.Max.X - view.BarReach;
        if (isAtRightEdge && Content.Size.Y > View.Size.Y)
            return new Vector2(0, -Content.Size.Y / View.Size.Y);
        var isAtLowerEdge = place.Y < View.Min.Y + view.BarReach;
        if (isAtLowerEdge && view.Horizontal && Content.Size.X > View.Size.X)
            return new Vector2(-Content.Size.X / View.Size.X, 0);
        return null;
    }

    internal ScrollGeometry MovedBy(Vector2 way) => this with { Content = Content with { Min = Content.Min + way } };

    /// <summary>The way back for a content that lies beyond its edges; 0 within them.</summary>
    internal Vector2 OffsetToBounds =>
        new(
            WayBackAlongAxis(View.Min.X, View.Size.X, Content.Min.X, Content.Size.X, Pivot.X),
            WayBackAlongAxis(View.Min.Y, View.Size.Y, Content.Min.Y, Content.Size.Y, Pivot.Y)
        );

    private static float WayBackAlongAxis(float view, float viewSize, float content, float size, float pivot)
    {
        // A content with room to spare rests at its pivot; a larger one has to fill the view.
        var room = viewSize - size;
        var target = room >= 0 ? view + room * pivot : Math.Clamp(content, view + room, view);
        var way = target - content;
        return MathF.Abs(way) < Tolerance ? 0 : way;
    }
}
