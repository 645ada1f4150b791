/*
 * Keeps positive areas as parallel lists of typed text, in which one index, the slot, stands for
 * one area. SlotGroup.PositiveAreas ties these lists to their document keys and works out the
 * cells that a slot covers, which ShowArea then draws one by one. The specials and their chances
 * are two further lists, with one entry for each code in FiveSpecialCodes.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Positive areas in the level editor: rectangles in which a match of three leaves a special behind.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>
    /// The four lists must keep the same length and order: entry 2 of each belongs to the same
    /// area.
    /// </summary>
    public readonly List<string> PositiveAreaRows = ListOf(Slots, NotSet);
    public readonly List<string> PositiveAreaColumns = ListOf(Slots, NotSet);
    public readonly List<string> PositiveAreaWidths = ListOf(Slots, NotSet);
    public readonly List<string> PositiveAreaHeights = ListOf(Slots, NotSet);

    public readonly List<bool> PositiveAreaSpecials = ListOf(ChanceList.FiveSpecialCodes.Length, false);
    public readonly List<string> PositiveAreaSpecialChances = ListOf(ChanceList.FiveSpecialCodes.Length, EqualShare);
}

internal sealed partial record SlotGroup
{
    /// <summary>
    /// "posAreaX" holds the row and "posAreaY" the column. RectangleShape takes the height first,
    /// so height 2 and width 3 must not be swapped.
    /// </summary>
    internal static readonly SlotGroup PositiveAreas = new(null,
    [
        new("posAreaX", level => level.PositiveAreaRows), new("posAreaY", level => level.PositiveAreaColumns),
        new("posAreaWidth", level => level.PositiveAreaWidths), new("posAreaHeight", level => level.PositiveAreaHeights),
    ], (level, slot) => CellShapes.RectangleShape(Number(level.PositiveAreaHeights, slot), Number(level.PositiveAreaWidths, slot)))
    { IsWhole = true };
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList PositiveAreas = new(
        "PosAreaPowerList",
        "PosAreaPowerProb",
        level => level.PositiveAreaSpecials,
        level => level.PositiveAreaSpecialChances,
        FiveSpecialCodes
    );
}

public sealed partial class GameEditor
{
    private void ShowArea(int slot, Vector2 at)
    {
        foreach (var (row, column) in OnBoard(SlotGroup.PositiveAreas, slot))
        {
            // Rows count downwards, hence the minus: row 2, column 1 lies at (1, -2) steps. A cell
            // that gets no object is skipped, and the rest are still drawn.
            if (Stand("positive_area", at + new Vector2(column, -row) * CellStep, [(0, 0)]) is not { } area)
                continue;
            // In the game it lies under the cells, which are clear there.
            foreach (var picture in area.GetAllBelow<SpriteView>(withInactive: true))
                picture.SortingOrder = 0;
        }
    }

    private void PositiveAreaWindow()
    {
        SlotRows(
            5,
            5,
            235,
            ref slotScroll,
            Slots,
            [
                new("Row", PositiveAreaRows),
                new("Col", PositiveAreaColumns),
                new("width", PositiveAreaWidths),
                new("height", PositiveAreaHeights),
            ]
        );
        Label(5, 262, 110, "Power Probablity");
        SpecialToggles(5, 282, FiveSpecials, ChanceList.PositiveAreas);
        // Fields are picked by name, so a further list for positive areas must be named here too.
        if (Press(265, 2, 50, "Reset"))
            Forget(name =>
                name
                    is nameof(PositiveAreaRows)
                        or nameof(PositiveAreaColumns)
                        or nameof(PositiveAreaWidths)
                        or nameof(PositiveAreaHeights)
                        or nameof(PositiveAreaSpecials)
                        or nameof(PositiveAreaSpecialChances)
            );
        LargeThingButtons();
    }
}
