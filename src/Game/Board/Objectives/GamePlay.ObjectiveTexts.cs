/*
 * Looks up the count text of each open objective and order under ObjectiveRootContainer and stores
 * it in the board's own fields through ref-returning delegates, so the rows must exist before
 * FindObjectiveTexts runs.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds the texts of the objective rows on the screen.</summary>
public partial class GamePlay
{
    public const string OrderRow = "img-gameobjective-";

    /// <summary>The names of the rows of objectives that are no orders.</summary>
    private static readonly (int Flag, string Row, BoardText Text)[] ObjectiveRows =
    [
        (Objective.Jelly, "ObjJelly", board => ref board.jellyTxt),
        (Objective.Stone, "ObjStone", board => ref board.stoneTxt),
        (Objective.Ingredients, "ObjIng", board => ref board.ingTxt),
        (Objective.Tray, "ObjFlower", board => ref board.flowerText),
        (Objective.SpecialObjects, "spObj", board => ref board.spObjText),
        (Objective.Princess, "ObjPrincess", board => ref board.princessTxt),
    ];

    /// <summary>
    /// An index past the end of the array counts as closed.
    /// </summary>
    public bool IsOpen(int objective) => objective < objectives.Length && objectives[objective];

    public void FindObjectiveTexts()
    {
        // A text that is not found leaves its field as it was.
        foreach (var (flag, row, text) in ObjectiveRows)
            if (IsOpen(flag) && CountOf(row) is { } found) text(this) = found;
        if (!IsOpen(Objective.Orders)) return;
        // Order 3, for example, is looked up as "img-gameobjective-3/txt-Count"; ids without an
        // entry in Order are skipped.
        foreach (var id in orderNo)
            if (Order.Find(id) is { } order && CountOf(OrderRow + id.ToString(CultureInfo.InvariantCulture)) is { } found)
                order.Text(this) = found;
    }

    private TextView? CountOf(string row)
    {
        if (ObjectiveRootContainer == null) return null;
        var count = ObjectiveRootContainer.Find(row + "/txt-Count");
        return count == null ? null : count.Get<TextView>();
    }
}
