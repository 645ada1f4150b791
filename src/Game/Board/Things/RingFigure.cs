using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// How the figure of a <see cref="Ring"/> is built: a cake in its box, or a bomb. Both have templates with the same
/// names: their main part is called "cake", and their slots are called "bomb1", "bomb2" and so on.
/// </summary>
internal static class RingFigure
{
    /// <summary>The figure below the tile of the ring's first cell.</summary>
    internal const string Look = "ring";

    /// <summary>The main part: the cake, or the bomb itself. Its tag is one of the two sizes below.</summary>
    internal const string Cake = "cake";

    /// <summary>Two by two cells, and three by three.</summary>
    internal const string SmallCake = "22",
        LargeCake = "33";

    /// <summary>A part that bombs have and cakes have not.</summary>
    internal const string BombMark = "bigBombIdentifier";

    internal static bool IsSmall(SceneObject ring) => ring.Require(Cake).Tag == SmallCake;

    // ---- Slots ----

    /// <param name="slot">From 0 on.</param>
    internal static string SlotName(int slot) => "bomb" + Digits(slot + 1);

    /// <summary>
    /// Spreads the slots over a new figure in one to three columns, as large as there is room. On a box the lowest row
    /// stands at the lower edge, so that the cake is seen above. On a bomb the slots are in the middle.
    /// </summary>
    /// <param name="width">Of the ring, in cells.</param>
    internal static void LaySlots(SceneObject ring, int count, int width)
    {
        if (count == 0)
            return;
        // Four slots stand in two rows of two, all others in rows of up to three.
        var columns = count == 4 ? 2 : Math.Min(count, 3);
        var rows = (count + columns - 1) / columns;
        var size = SizeOfSlot(Math.Max(columns, rows), width);
        var top = ring.Find("box") != null ? TopRowOnBox(rows, size, width) : (rows - 1) / 2f * size;

        for (var slot = 0; slot < count; slot++)
        {
            if (ring.Find(SlotName(slot)) is not { } figure)
                return;
            var row = slot / columns;
            var column = slot % columns;
            // The last row may be shorter. It stands in the middle, too.
            var columnsOfRow = Math.Min(columns, count - row * columns);
            var right = (column - (columnsOfRow - 1) / 2f) * size;
            figure.LocalPosition += new Vector3(right, top - row * size, 0);
            figure.LocalScale = new Vector3(new Vector2(size / CellSize), 1);
        }
    }

    /// <summary>The slots take up the inner part of the ring, and are never larger than a sweet.</summary>
    /// <param name="slotsInLine">In the longest row or column.</param>
    private static float SizeOfSlot(int slotsInLine, int width)
    {
        const float innerPartOfCell = 0.6f,
            largest = 0.64f;
        return MathF.Min(largest, width * innerPartOfCell / slotsInLine);
    }

    /// <summary>The height of the top row, so that the lowest one stands at the lower edge of the box.</summary>
    private static float TopRowOnBox(int rows, float size, int width)
    {
        // In slots, from the edge to the middle of the lowest row.
        const float aboveEdge = 0.7f;
        var lowerEdge = -width * (CellSize / 2);
        return lowerEdge + (rows - 1 + aboveEdge) * size;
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

    /// <summary>What is seen and heard when a slot is full: it bursts in its colour.</summary>
    internal static (string Effect, string Sound) BurstOf(SceneObject slot)
    {
        // ShowSlot has put the colour at the end of the picture's name.
        var colour = slot.Get<SpriteView>() is { Sprite: [.., var lastDigit] } ? lastDigit : '1';
        var isOnBomb = slot.Parent != null && slot.Parent.Find(BombMark) != null;
        return isOnBomb
            ? ("cookie_bomb_" + colour, BoardClips.Instance.BigBombBurgerBreak)
            : ("balloonBlast" + colour, BoardClips.Instance.RingSlotBurst);
    }
}
