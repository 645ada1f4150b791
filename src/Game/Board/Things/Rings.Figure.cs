using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Builds the figure of a cake in its box, or of a bomb (<see cref="BigBombRings"/>): a picture over two by two or
/// three by three cells, and the slots on it.
/// </summary>
public sealed partial class Rings
{
    /// <summary>Shapes: two by two cells, and three by three.</summary>
    private const int SmallRing = 1,
        LargeRing = 2;

    /// <summary>Puts the figure of a cake or a bomb on its cells, and its slots on the figure.</summary>
    /// <param name="template">"ring" or "bigBomb". The shape follows it in the names of templates, as in
    /// "ring1".</param>
    /// <param name="slotPicture">The picture of a slot by its place, without the colour at its end.</param>
    internal Ring Make(string template, List<Cell> cells, List<WantedSweets> slots, Func<int, string> slotPicture)
    {
        var (rows, columns) = SidesOf(cells);
        var isLarge = Math.Max(rows, columns) > 2;
        var shape = isLarge ? LargeRing : SmallRing;
        var look = SpawnLargeThing(template + Digits(shape), Look, cells[0], CellShapes.Square(shape));
        if (look != null)
        {
            look.Require(Cake).Tag = isLarge ? LargeCake : SmallCake;
            LaySlots(look, slots.Count, width: isLarge ? 3 : 2);
            for (var slot = 0; slot < slots.Count; slot++)
                ShowSlot(look.Find(SlotName(slot)), slots[slot], slotPicture(slot));
        }

        return new Ring(cells, slots);
    }

    /// <summary>The part of a figure that shows a slot: "bomb1" is the first, whose place is 0.</summary>
    internal static string SlotName(int slot) => "bomb" + Digits(slot + 1);

    private static void ShowSlot(SceneObject? figure, WantedSweets wanted, string picture)
    {
        if (figure == null)
            return;
        SetPicture(figure, picture + Digits(wanted.Colour));
        figure.SetCount(ShownNumber, wanted.Count);
        figure.SetCount(Need, wanted.Count);
        figure.SetActive(wanted.Count > 0);
    }

    /// <summary>How many rows and columns the cells take up.</summary>
    private static (int Rows, int Columns) SidesOf(List<Cell> cells) =>
        (cells.Max(cell => cell.Row) - cells[0].Row + 1, cells.Max(cell => cell.Column) - cells[0].Column + 1);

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
        var columns = count == 4 ? 2 : Math.Min(count, 3);
        var rows = (count + columns - 1) / columns;
        // From the middle of a slot to that of the next one.
        var step = MathF.Min(largestStep, width * 0.6f / Math.Max(columns, rows));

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
}
