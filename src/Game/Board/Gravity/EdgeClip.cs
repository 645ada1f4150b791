using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Cuts off the part of a sweet that must not be seen: what is still above the board while the sweet falls in, and what
/// is beyond the rings of a teleport while it passes through. It turns itself off once all of the sweet is inside.
/// </summary>
public sealed class EdgeClip : Component
{
    /// <summary>Numbers on the sweet. They can't be cut, so they are hidden until all of it is inside.</summary>
    private readonly List<TextView> hiddenNumbers = [];

    /// <summary>Heights where nothing is cut off.</summary>
    private const float NothingAbove = float.PositiveInfinity,
        NothingBelow = float.NegativeInfinity;

    /// <summary>The edge of the board. Above it, nothing is seen of a sweet that falls in.</summary>
    private float boardEdge = NothingAbove;

    /// <summary>
    /// The rings of two teleports. A sweet on its way from one to the other is seen only between them.
    /// </summary>
    private float upperRing = NothingAbove,
        lowerRing = NothingBelow;

    /// <summary>The sweet falls into the board from above an edge.</summary>
    /// <param name="height">Of the edge, in the coordinates of the sweet's own place.</param>
    public void EnterFromEdge(float height)
    {
        (boardEdge, upperRing, lowerRing) = (height, NothingAbove, NothingBelow);
        Enabled = true;
        Clip();
    }

    /// <summary>
    /// The sweet is seen only between two rings: below the one it comes out of, and above the one it goes into.
    /// </summary>
    /// <param name="above">Height of the ring; null if it comes out of none. The same holds for
    /// <paramref name="below"/>.</param>
    public void ShowBetweenRings(float? above, float? below)
    {
        // It comes out in another column, where the edge of the first one means nothing.
        if (above is not null)
            boardEdge = NothingAbove;
        (upperRing, lowerRing) = (above ?? NothingAbove, below ?? NothingBelow);
        Enabled = true;
        Clip();
    }

    /// <summary>The sweet has passed the last teleport and arrived.</summary>
    public void LeaveRings() => LeaveRingsFor(Object.LocalPosition.Y);

    /// <summary>Something else moves the sweet from now on, so it is in no teleport any more.</summary>
    /// <param name="destination">The height of the place where it goes.</param>
    public void LeaveRingsFor(float destination)
    {
        // A sweet that goes above the edge is in another column by now, and would stay hidden there.
        if (destination > boardEdge)
            boardEdge = NothingAbove;
        (upperRing, lowerRing) = (NothingAbove, NothingBelow);
        if (Enabled)
            Clip();
    }

    /// <summary>
    /// Cuts all pictures of the sweet anew. Called in every frame, and when its place or looks have changed within one.
    /// </summary>
    public void Clip()
    {
        // A sweet that has landed just reaches the edge. It counts as inside.
        const float margin = 0.001f;
        const float half = Board.CellSize / 2 - margin;

        // Between these two heights the sweet is seen, measured from its middle.
        var place = Object.LocalPosition.Y;
        var highest = Math.Min(boardEdge, upperRing) - place;
        var lowest = lowerRing - place;

        var isTopSeen = highest > half;
        var isBottomSeen = lowest < -half;
        foreach (var picture in Object.GetAllInChildren<SpriteView>())
        {
            picture.CutAbove = isTopSeen ? NothingAbove : HeightIn(picture, highest);
            picture.CutBelow = isBottomSeen ? NothingBelow : HeightIn(picture, lowest);
        }

        var isInside = isTopSeen && isBottomSeen;
        if (isInside)
            ShowNumbers();
        else
            HideNumbers();
        Enabled = !isInside;
    }

    protected override void OnFrame() => Clip();

    protected override void OnDisable() => ShowNumbers();

    private void HideNumbers()
    {
        foreach (var number in Object.GetAllInChildren<TextView>())
        {
            if (!number.Enabled)
                continue;
            number.Enabled = false;
            hiddenNumbers.Add(number);
        }
    }

    private void ShowNumbers()
    {
        foreach (var number in hiddenNumbers)
            number.Enabled = true;
        hiddenNumbers.Clear();
    }

    /// <summary>
    /// A height as a picture of the sweet measures it: from the picture's own middle, and before it is scaled.
    /// </summary>
    /// <param name="height">Above the middle of the sweet.</param>
    private float HeightIn(SpriteView picture, float height) =>
        (height - HeightOf(picture.Object)) / picture.Object.LocalScale.Y;

    /// <summary>How far a part stands above the sweet's middle.</summary>
    private float HeightOf(SceneObject part)
    {
        var height = 0f;
        for (var at = part; at != Object; at = at.Parent!)
            height += at.LocalPosition.Y;
        return height;
    }
}
