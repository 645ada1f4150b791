using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The rows on the level's screen that tell what is still to do: an icon and a number. A level may have more goals than
/// there are rows, so any of them can be missing. Nothing is decided by what they show.
/// </summary>
public sealed class GoalPanel : BoardPart
{
    /// <summary>The object that holds the rows.</summary>
    internal SceneObject? Root { get; private set; }

    internal SceneObject? IconOf(int order) => IconOf(ObjectiveRow.OfOrder(order));

    internal SceneObject? IconOf(string row) => Root == null ? null : Root.Find($"{row}/{ObjectiveRow.Icon}");

    /// <summary>The level opens. Each thing gets the text in which it shows its number from now on.</summary>
    internal void Open(SceneObject? root)
    {
        Root = root;
        Board.Jelly.CountText = NumberIfOpen(Objective.Jelly, ObjectiveRow.Jelly);
        Board.Stones.CountText = NumberIfOpen(Objective.Stone, ObjectiveRow.Stone);
        Board.Ingredients.CountText = NumberIfOpen(Objective.Ingredients, ObjectiveRow.Ingredients);
        Board.Trays.CountText = NumberIfOpen(Objective.Tray, ObjectiveRow.Trays);
        Board.CookieDolls.CountText = NumberIfOpen(Objective.Flowers, ObjectiveRow.Flowers);
        Board.Birds.CountText = NumberIfOpen(Objective.Birds, ObjectiveRow.Birds);

        if (!Board.Goals.IsOpen(Objective.Orders))
            return;
        foreach (var order in Board.OpenOrders.All)
            if (NumberIn(ObjectiveRow.OfOrder(order.Id)) is { } text)
                order.Definition.TallyOn(Board).Text = text;
    }

    private TextView? NumberIfOpen(int objective, string row) => Board.Goals.IsOpen(objective) ? NumberIn(row) : null;

    private TextView? NumberIn(string row)
    {
        if (Root == null)
            return null;
        var count = Root.Find($"{row}/{ObjectiveRow.Count}");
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
        if (isOpen)
            HoldIcon(text.Object.Parent, hasNumber: left > 0);
    }

    /// <summary>
    /// Without its number, the icon would move to the middle of the row. It has to stay until the tick comes.
    /// </summary>
    private static void HoldIcon(SceneObject? row, bool hasNumber)
    {
        if (row != null && row.Get<LayoutGroup>() is { } layout)
            layout.Enabled = hasNumber;
    }

    /// <summary>Shows what an order still needs. The row of a finished one stays as it is.</summary>
    /// <param name="collected">How many the row counts: sweets that still fly to it come later.</param>
    internal void ShowOrder(int id, int collected)
    {
        if (Board.OpenOrders.Find(id) is { } order)
            ShowRemaining(order.Definition.TallyOn(Board).Text, order.Wanted - collected);
    }
}
