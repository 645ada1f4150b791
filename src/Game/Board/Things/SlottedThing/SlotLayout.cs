using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Spreads the slots of a <see cref="SlottedThing"/> over its figure: in up to three columns, as large as there is
/// room.
/// </summary>
/// <example>
/// <code>
///   1     1 2    1 2 3    1 2    1 2 3    1 2 3
///                         3 4     4 5     4 5 6
/// </code>
/// </example>
internal static class SlotLayout
{
    /// <param name="figure">A new one, whose slots are all in the middle.</param>
    /// <param name="width">Of the figure, in cells.</param>
    internal static void Spread(SceneObject figure, int count, int width)
    {
        if (count == 0)
            return;
        var columns = count == 4 ? 2 : Math.Min(count, 3);
        var rows = (count + columns - 1) / columns;
        var size = SizeOfSlot(Math.Max(columns, rows), width);
        var isOnBox = figure.Find("box") != null;
        var top = isOnBox ? TopRowOnBox(rows, size, width) : TopRowOnBomb(rows, size);

        for (var place = 0; place < count; place++)
        {
            if (figure.Find(SlottedFigure.SlotName(place)) is not { } slot)
                return;
            var row = place / columns;
            var column = place % columns;
            // The last row may be shorter. It stands in the middle, too.
            var columnsOfRow = Math.Min(columns, count - row * columns);
            var right = (column - (columnsOfRow - 1) / 2f) * size;
            slot.LocalPosition += new Vector3(right, top - row * size, 0);
            slot.LocalScale = new Vector3(new Vector2(size / CellSize), 1);
        }
    }

    /// <summary>The slots take up the inner part of the figure, and are never larger than a sweet.</summary>
    /// <param name="slotsInLine">In the longest row or column.</param>
    private static float SizeOfSlot(int slotsInLine, int width)
    {
        const float innerPartOfCell = 0.6f,
            largest = 0.64f;
        return MathF.Min(largest, width * innerPartOfCell / slotsInLine);
    }

    // ---- How far the top row is above the middle of the figure ----

    /// <summary>On a bomb, all rows together are in the middle.</summary>
    private static float TopRowOnBomb(int rows, float size) => (rows - 1) / 2f * size;

    /// <summary>On a box, the lowest row stands at the lower edge, so that the cake is seen above the slots.</summary>
    private static float TopRowOnBox(int rows, float size, int width)
    {
        // In slots, from the edge to the middle of the lowest row.
        const float aboveEdge = 0.7f;
        var lowerEdge = -width * (CellSize / 2);
        return lowerEdge + (rows - 1 + aboveEdge) * size;
    }
}
