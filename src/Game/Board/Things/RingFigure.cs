using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// How the figure of a <see cref="Ring"/> is built: a cake in its box, or a bomb. Both have the same parts, so the bomb
/// is the part "cake", too.
/// </summary>
internal static class RingFigure
{
    /// <summary>The figure below the tile of the ring's first cell.</summary>
    internal const string Look = "ring";

    /// <summary>The part that shows the cake or the bomb. Its tag is one of the two sizes below.</summary>
    internal const string Cake = "cake";

    /// <summary>Two by two cells, and three by three.</summary>
    internal const string SmallCake = "22",
        LargeCake = "33";

    /// <summary>A part that bombs have and cakes have not.</summary>
    internal const string BombMark = "bigBombIdentifier";

    /// <summary>The part that shows a slot: "bomb1" is the first, whose place is 0.</summary>
    internal static string SlotName(int slot) => "bomb" + Digits(slot + 1);

    /// <summary>
    /// Spreads the slots over the figure in one to three columns, as large as there is room. On a box the lowest row of
    /// them stands at the lower edge, so that the cake is seen above. On a bomb they are in the middle.
    /// </summary>
    /// <param name="width">Of the ring, in cells.</param>
    internal static void LaySlots(SceneObject ring, int count, int width)
    {
        const float largestStep = 0.64f;
        if (count == 0)
            return;
        // Four slots stand in two rows of two, all others in rows of up to three.
        var columns = count == 4 ? 2 : Math.Min(count, 3);
        var rows = (count + columns - 1) / columns;
        // From the middle of a slot to that of the next one. The slots take up 0.6 of each cell's side.
        const float roomOnCell = 0.6f;
        var step = MathF.Min(largestStep, width * roomOnCell / Math.Max(columns, rows));

        // On a box, the middle of the lowest row is 0.7 steps above the lower edge.
        var lowerEdge = width * (CellSize / 2);
        var topRowOfBox = (rows - 0.3f) * step - lowerEdge;
        var topRowOfBomb = (rows - 1) / 2f * step;
        var topRow = ring.Find("box") != null ? topRowOfBox : topRowOfBomb;

        for (var slot = 0; slot < count; slot++)
        {
            if (ring.Find(SlotName(slot)) is not { } figure)
                return;
            var row = slot / columns;
            var column = slot % columns;
            // The last row may be shorter. It stands in the middle, too.
            var columnsOfRow = Math.Min(columns, count - row * columns);
            var right = (column - (columnsOfRow - 1) / 2f) * step;
            figure.LocalPosition += new Vector3(right, topRow - row * step, 0);
            figure.LocalScale = new Vector3(new Vector2(step / CellSize), 1);
        }
    }

    /// <param name="picture">Of the slot, without the colour at its end.</param>
    internal static void ShowSlot(SceneObject? slot, WantedSweets wanted, string picture)
    {
        if (slot == null)
            return;
        SetPicture(slot, picture + Digits(wanted.Colour));
        slot.SetCount(ShownNumber, wanted.Count);
        slot.SetActive(wanted.Count > 0);
    }

    /// <summary>The colour with which the name of a slot's picture ends.</summary>
    internal static char ColourOfSlot(SceneObject slot) =>
        slot.Get<SpriteView>() is { Sprite: [.., var digit] } ? digit : '1';
}
