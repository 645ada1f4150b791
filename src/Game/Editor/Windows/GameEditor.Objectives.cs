/*
 * Draws the controls for the goals of the edited level. ObjectiveWindow calls one method for each
 * group of goals, and the controls get the settings by ref, so what is clicked or typed lands in
 * them directly. Where a goal has details, their fields are drawn only while its toggle is on;
 * turning it off hides them but does not clear them. The buttons at the end lead to related
 * windows or reset the goals.
 */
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
        if (Toggle(5, 120, "Order", ref HasOrders, width: 100))
        {
            // OrderList places its rows by the same RowHeight, so both must change together or the
            // last orders cannot be scrolled to.
            var height = OrderNames.All.Length * RowHeight;
            Scroll(new GuiArea(5, 145, 240, 150), new Vector2(236, height), ref orderScroll, OrderList);
        }

        ObjectiveButtons();
    }

    private void IngredientGoal()
    {
        if (!Toggle(5, 5, "Ingredient", ref HasIngredientGoal, width: 100))
            return;
        FieldBelowLabel(5, "Count", ref IngredientCount, most: 10);
        FieldBelowLabel(60, "Entry", ref IngredientEntryColumns, most: 50);
        FieldBelowLabel(115, "Exit", ref IngredientExitColumns, most: 50);

        static void FieldBelowLabel(float x, string label, ref string text, int most)
        {
            Label(x, 20, label, width: 50);
            Field(x, 35, ref text, width: 50, most);
        }
    }

    /// <summary>Goals that ask for everything of their kind.</summary>
    private void LayerGoals()
    {
        Toggle(5, 70, "Snow", ref HasJellyGoal, width: 100);
        Toggle(5, 95, "Wallnut", ref HasStoneGoal, width: 100);
        Toggle(120, 120, "Ice Tray", ref HasTrayGoal, width: 75);
    }

    private void BossGoals()
    {
        if (Toggle(120, 95, "Boss", ref HasFirstBoss, width: 60))
            Field(180, 95, ref FirstBossHealth, width: 50, most: 3);
        if (Toggle(120, 70, "Boss2", ref HasSecondBoss, width: 60))
            Field(180, 70, ref SecondBossHealth, width: 50, most: 3);
    }

    private void OrderList()
    {
        // The position in the list only sets the height of the row; the settings are found by id.
        foreach (var (i, (id, name)) in OrderNames.All.Index())
            OrderRow(i * RowHeight, id, name);
    }

    private void OrderRow(float y, int id, string name)
    {
        var order = Orders[id];
        Toggle(0, y, name, ref order.IsOn, width: 88);
        if (OrderIcons.OrderIcon(id) is { } icon)
            Picture(90, y, icon);
        // Name and icon are drawn before this, so an order that is off can still be recognised and
        // turned on.
        if (!order.IsOn)
            return;
        if (OrderSettings.HasField(id))
            Field(120, y, ref order.Count, width: 30, most: 3);
        if (id == OrderId.CandyBag)
            Field(155, y, ref CandyBagEntryColumns, width: 60, most: 50);
    }

    private void ObjectiveButtons()
    {
        WindowButton(180, 20, "ByMove", EditorScreen.ColourStages, width: 70);
        WindowButton(260, 260, "Cones", EditorScreen.Cones);
        WindowButton(372, 260, "BigBomb", EditorScreen.BigBombRings);

        if (Button(30, 300, "Reset"))
            OfferSaveThen(ResetObjectives);
        WindowButton(145, 300, "Menu", EditorScreen.Panel);
        WindowButton(260, 300, "Bosses", EditorScreen.Bosses);
        WindowButton(372, 300, "Ice Cake", EditorScreen.IceCakes);
    }

    /// <summary>
    /// TargetScore is not among ObjectiveSettings, so it gets its usual value separately.
    /// </summary>
    private void ResetObjectives()
    {
        Restore(ObjectiveSettings);
        TargetScore = UsualTarget;
    }
}
