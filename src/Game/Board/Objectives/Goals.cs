using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Finds the texts of the objective rows on the screen.</summary>
public sealed partial class Goals : PartOfBoard
{
    internal SceneObject? ObjectiveRootContainer;

    /// <summary>Open objectives by <see cref="Objective"/>. Test the length: levels may list fewer than there are.</summary>
    public bool[] objectives = new bool[5];

    /// <summary>The orders by row: what (<see cref="OrderId"/>) and how many.</summary>
    public List<int> orderNo = [], orderCounts = [];

    /// <summary>The names of the rows of objectives that are no orders.</summary>
    private static readonly (int Flag, string Row, BoardText Text)[] ObjectiveRows =
    [
        (Objective.Jelly, ObjectiveRow.Jelly, board => ref board.Jelly.jellyTxt),
        (Objective.Stone, ObjectiveRow.Stone, board => ref board.Stones.stoneTxt),
        (Objective.Ingredients, ObjectiveRow.Ingredients, Ingredients.Text),
        (Objective.Tray, ObjectiveRow.Trays, Trays.Text),
        (Objective.SpecialObjects, ObjectiveRow.SpecialObjects, Flowers.Text),
        (Objective.Princess, ObjectiveRow.Princess, Birds.Text),
    ];

    public bool IsOpen(int objective) => objective < objectives.Length && objectives[objective];

    internal void FindObjectiveTexts()
    {
        foreach (var (flag, row, text) in ObjectiveRows)
            if (IsOpen(flag) && CountOf(row) is { } found) text(Board) = found;
        if (!IsOpen(Objective.Orders)) return;
        foreach (var id in orderNo)
            if (Order.Find(id) is { } order && CountOf(ObjectiveRow.OfOrder(id)) is { } found)
                order.Text(Board) = found;
    }

    private TextView? CountOf(string row)
    {
        if (ObjectiveRootContainer == null) return null;
        var count = ObjectiveRootContainer.Find($"{row}/{ObjectiveRow.Count}");
        return count == null ? null : count.Get<TextView>();
    }

    internal SceneObject? IconOf(int order) => IconOf(ObjectiveRow.OfOrder(order));

    internal SceneObject? IconOf(string row) => ObjectiveRootContainer == null ? null : ObjectiveRootContainer.Find($"{row}/{ObjectiveRow.Icon}");

    internal bool IsOrdered(int order) => IsOpen(Objective.Orders) && orderNo.Contains(order);
}
