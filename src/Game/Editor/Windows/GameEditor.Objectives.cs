using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for what the player has to do.</summary>
public sealed partial class GameEditor
{
    private Vector2 orderScroll;

    private void ObjectiveWindow()
    {
        IngredientGoal();
        LayerGoals();
        BossGoals();
        if (Toggle(5, 120, 100, ref HasOrders, "Order"))
        {
            var height = OrderNames.All.Length * RowHeight;
            Scroll(new GuiArea(5, 145, 240, 150), new Vector2(236, height), ref orderScroll, OrderList);
        }

        ObjectiveButtons();
    }

    private void IngredientGoal()
    {
        if (!Toggle(5, 5, 100, ref HasIngredientGoal, "Ingredient"))
            return;
        FieldBelowLabel(5, "Count", ref IngredientCount, most: 10);
        FieldBelowLabel(60, "Entry", ref IngredientEntryColumns, most: 50);
        FieldBelowLabel(115, "Exit", ref IngredientExitColumns, most: 50);

        static void FieldBelowLabel(float x, string label, ref string text, int most)
        {
            Label(x, 20, 50, label);
            Field(x, 35, 50, ref text, most);
        }
    }

    /// <summary>Goals that ask for everything of their kind.</summary>
    private void LayerGoals()
    {
        Toggle(5, 70, 100, ref HasJellyGoal, "Snow");
        Toggle(5, 95, 100, ref HasStoneGoal, "Wallnut");
        Toggle(120, 120, 75, ref HasTrayGoal, "Ice Tray");
    }

    private void BossGoals()
    {
        if (Toggle(120, 95, 60, ref HasFirstBoss, "Boss"))
            Field(180, 95, 50, ref FirstBossHealth, most: 3);
        if (Toggle(120, 70, 60, ref HasSecondBoss, "Boss2"))
            Field(180, 70, 50, ref SecondBossHealth, most: 3);
    }

    private void OrderList()
    {
        foreach (var (i, (id, name)) in OrderNames.All.Index())
            OrderRow(i * RowHeight, id, name);
    }

    private void OrderRow(float y, int id, string name)
    {
        var order = Orders[id];
        Toggle(0, y, 88, ref order.IsOn, name);
        if (OrderIcons.OrderIcon(id) is { } icon)
            Picture(90, y, icon);
        if (!order.IsOn)
            return;
        var asksForAll = WholeOrders.Contains(id) || id == OrderId.Mine;
        if (!asksForAll)
            Field(120, y, 30, ref order.Count, most: 3);
        if (id == OrderId.CandyBag)
            Field(155, y, 60, ref CandyBagEntryColumns, most: 50);
    }

    private void ObjectiveButtons()
    {
        if (Press(180, 20, 70, "ByMove"))
            Open(EditorScreen.ColourStages);
        if (Press(260, 260, 80, "Cones"))
            Open(EditorScreen.Cones);
        if (Press(372, 260, 80, "BigBomb"))
            Open(EditorScreen.BigBombRings);

        if (Press(30, 300, 80, "Reset"))
            Leave(ResetObjectives);
        if (Press(145, 300, 80, "Menu"))
            OpenPanel();
        if (Press(260, 300, 80, "Bosses"))
            Open(EditorScreen.Bosses);
        if (Press(372, 300, 80, "Ice Cake"))
            Open(EditorScreen.IceCakes);
    }

    private void ResetObjectives()
    {
        Restore(ObjectiveSettings);
        TargetScore = UsualTarget;
    }
}
