/*
 * Keeps the good areas of a level as parallel lists of typed text, one index per area, with a
 * separate list of five powers and their chances for all areas together. The slot group and the
 * chance list tie these lists to their document names. The window edits the same lists, and
 * ShowArea draws an area from the cells the slot group yields.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Areas in which specials count more.</summary>
public abstract partial class EditorLevel
{
    /// <summary>
    /// An area is one index across all four lists. Despite the names, X holds the row and Y the
    /// column, as the window labels them.
    /// </summary>
    public readonly List<string> posAreaX = Of(Slots, "-1"), posAreaY = Of(Slots, "-1"), posAreaWidth = Of(Slots, "-1"), posAreaHeight = Of(Slots, "-1");
    public readonly List<bool> PosAreaPowerList = Of(5, entry: false);
    public readonly List<string> PosAreaPowerProb = Of(5, "-1");
}

internal sealed partial record SlotGroup
{
    /// <summary>
    /// Block takes rows first, so height goes before width.
    /// </summary>
    internal static readonly SlotGroup GoodAreas = new(null,
    [
        new("posAreaX", level => level.posAreaX), new("posAreaY", level => level.posAreaY),
        new("posAreaWidth", level => level.posAreaWidth), new("posAreaHeight", level => level.posAreaHeight),
    ], (level, slot) => CellShapes.Block(Number(level.posAreaHeight, slot), Number(level.posAreaWidth, slot)))
    { IsWhole = true };
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList GoodAreas = new("PosAreaPowerList", "PosAreaPowerProb", level => level.PosAreaPowerList, level => level.PosAreaPowerProb, FivePowers);
}

internal sealed partial class DocumentWriter
{
    private bool hasGoodAreas;
}

public sealed partial class GameEditor
{
    private void ShowArea(int slot, Vector2 at)
    {
        // Rows count downwards but y grows upwards, hence the minus: row 2, column 3 lies at (3,
        // -2) cell steps from the corner.
        foreach (var (row, column) in OnBoard(SlotGroup.GoodAreas, slot))
            if (Stand("positive_area", at + new Vector2(column, -row) * CellStep, [(0, 0)]) is { } area)
                // In the game it lies under the cells, which are clear there.
                foreach (var picture in area.GetAllBelow<SpriteView>(withInactive: true)) picture.SortingOrder = 0;
    }

    private void positiveAreaWindow()
    {
        SlotRows(5, 5, 235, ref slotScroll, Slots, [new("Row", posAreaX), new("Col", posAreaY), new("width", posAreaWidth), new("height", posAreaHeight)]);
        Label(5, 262, 110, "Power Probablity");
        Powers(5, 282, FivePowers, ChanceList.GoodAreas);
        // Fields are picked by name, so a new list for areas must be added here or Reset passes it
        // over.
        if (Press(265, 2, 50, "Reset"))
            Forget(name => name is nameof(posAreaX) or nameof(posAreaY) or nameof(posAreaWidth) or nameof(posAreaHeight) or nameof(PosAreaPowerList) or nameof(PosAreaPowerProb));
        ObjectButtons(320, 2);
    }
}
