using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The rows at the head of the level's screen that tell what is still to do: an icon and a number. A level may have
/// more goals than there are rows, so any of them can be missing. Nothing is decided by what they show.
/// </summary>
public sealed partial class Goals
{
    private SceneObject? objectiveRoot;

    /// <summary>The object that holds the rows.</summary>
    internal SceneObject? Rows => objectiveRoot;

    internal SceneObject? IconOf(int order) => IconOf(ObjectiveRow.OfOrder(order));

    internal SceneObject? IconOf(string row) =>
        objectiveRoot == null ? null : objectiveRoot.Find($"{row}/{ObjectiveRow.Icon}");

    /// <summary>The level opens. Each thing gets the text in which it shows its number from now on.</summary>
    internal void ShowOn(SceneObject? rows)
    {
        objectiveRoot = rows;
        Board.Jelly.CountText = NumberOf(Objective.Jelly, ObjectiveRow.Jelly);
        Board.Stones.CountText = NumberOf(Objective.Stone, ObjectiveRow.Stone);
        Board.Ingredients.CountText = NumberOf(Objective.Ingredients, ObjectiveRow.Ingredients);
        Board.Trays.CountText = NumberOf(Objective.Tray, ObjectiveRow.Trays);
        Board.Flowers.CountText = NumberOf(Objective.Flowers, ObjectiveRow.Flowers);
        Board.Birds.CountText = NumberOf(Objective.Birds, ObjectiveRow.Birds);

        if (!IsOpen(Objective.Orders))
            return;
        foreach (var order in Board.OpenOrders.All)
            if (NumberIn(ObjectiveRow.OfOrder(order.Id)) is { } number)
                order.Rules.TallyOn(Board).Text = number;
    }

    private TextView? NumberOf(int objective, string row) => IsOpen(objective) ? NumberIn(row) : null;

    private TextView? NumberIn(string row)
    {
        if (objectiveRoot == null)
            return null;
        var count = objectiveRoot.Find($"{row}/{ObjectiveRow.Count}");
        return count == null ? null : count.Get<TextView>();
    }

    // ---- Numbers ----

    internal static void ShowNumber(TextView? text, int number)
    {
        if (text != null)
            text.Text = number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Shows what is left, and hides the number at 0.</summary>
    /// <param name="isOpen">False for a met objective: its row keeps the tick, even if more appear.</param>
    internal static void ShowRemaining(TextView? text, int left, bool isOpen = true)
    {
        ShowNumber(text, Math.Max(left, 0));
        if (text == null)
            return;
        text.Object.SetActive(left > 0 && isOpen);
        // Without its number the icon would stand in the middle until the tick comes.
        if (isOpen && text.Object.Parent is { } row && row.Get<LayoutGroup>() is { } layout)
            layout.Enabled = left > 0;
    }

    /// <summary>Shows what an order still needs. One that was finished keeps its text.</summary>
    /// <param name="collected">How many there are already.</param>
    internal void UpdateOrderText(TextView? text, int collected)
    {
        if (text == null || text.Object.Parent is not { } row)
            return;
        if (ObjectiveRow.OrderOf(row.Name) is { } id && Board.OpenOrders.Find(id) is { } order)
            ShowRemaining(text, order.Wanted - collected);
    }

    /// <summary>Sweets of a colour have landed in their row. Those that still fly do not count there yet.</summary>
    internal void ShowLandedSweets(int colour) =>
        UpdateOrderText(Order.All[colour - 1].TallyOn(Board).Text, Board.SweetCounts.LandedOf(colour));
}
