/*
 * Shows the goals of the level being edited and changes them in place: the controls take fields of
 * the level by reference, so there is no separate step that applies the input. Draw goes through
 * the goals, then the orders, then the buttons, and the result of a toggle decides whether the
 * fields that belong to it are drawn. Switching a goal off therefore only hides its texts, and the
 * window itself clears them only through Reset.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for what the player has to do.</summary>
internal sealed class ObjectiveWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>What designers call the goals that ask for all jelly, stones and trays. Warnings say it, too.</summary>
    internal const string JellyGoal = "Snow",
        StoneGoal = "Wallnut",
        TrayGoal = "Ice Tray";

    /// <summary>The two columns of goals.</summary>
    private const float Left = 5,
        Middle = 120;

    /// <summary>Of the buttons at the lower edge.</summary>
    private const float LowestRow = 300;

    /// <summary>How far the list of orders is scrolled.</summary>
    private Vector2 orderOffset;

    internal override void Draw()
    {
        DrawIngredientGoal();
        Toggle(Left, 70, JellyGoal, ref Level.HasJellyGoal, width: 100);
        Toggle(Left, 95, StoneGoal, ref Level.HasStoneGoal, width: 100);
        Toggle(Middle, 120, TrayGoal, ref Level.HasTrayGoal, width: 75);
        // The second boss stands above the first, at 70 against 95.
        DrawBossGoal(95, "Boss", ref Level.HasFirstBoss, ref Level.FirstBossHealth);
        DrawBossGoal(70, "Boss2", ref Level.HasSecondBoss, ref Level.SecondBossHealth);
        if (Toggle(Left, 120, "Order", ref Level.HasOrders, width: 100))
            DrawOrderList();
        DrawWindowButtons();
        if (Button(30, LowestRow, "Reset"))
            Editor.SaveQuestions.OfferSaveThen(Reset);
    }

    private void DrawIngredientGoal()
    {
        if (!Toggle(Left, 5, "Ingredient", ref Level.HasIngredientGoal, width: 100))
            return;
        // Fields 50 wide at 5, 60 and 115 leave gaps of 5 between them.
        FieldBelowLabel(Left, "Count", ref Level.IngredientCount, most: 10);
        FieldBelowLabel(60, "Entry", ref Level.IngredientEntryColumns, most: 50);
        FieldBelowLabel(115, "Exit", ref Level.IngredientExitColumns, most: 50);

        static void FieldBelowLabel(float x, string label, ref string text, int most)
        {
            Label(x, 20, label, width: 50);
            Field(x, 35, ref text, width: 50, most);
        }
    }

    private static void DrawBossGoal(float y, string name, ref bool isOn, ref string health)
    {
        // The toggle spans 120 to 180, so the health field starts right where it ends.
        if (Toggle(Middle, y, name, ref isOn, width: 60))
            Field(180, y, ref health, width: 50, maxLength: 3);
    }

    // ---- Orders, each of which asks for a number of one thing ----

    private void DrawOrderList()
    {
        // The view ends at 145 + 150 = 295, just above the buttons at 300.
        var view = new GuiArea(X: Left, Y: 145, Width: 240, Height: 150);
        Scroll(view, new Vector2(236, OrderNames.All.Length * RowHeight), ref orderOffset, () =>
        {
            // The place in the list only sets the height of a row; the id finds the settings, and
            // the two may differ.
            foreach (var (i, (id, name)) in OrderNames.All.Index())
                DrawOrderRow(i * RowHeight, id, name);
        });
    }

    private void DrawOrderRow(float y, int id, string name)
    {
        var order = Level.Orders[id];
        Toggle(0, y, name, ref order.IsOn, width: 88);
        if (OrderIcons.FindPicture(id) is { } icon)
            Picture(90, y, icon);
        // An order that is off still shows its name and picture, so it can be found and switched
        // on.
        if (!order.IsOn)
            return;
        if (OrderSettings.CanTypeNumber(id))
            Field(120, y, ref order.Count, width: 30, maxLength: 3);
        // These columns belong to the level, not to the order, but are saved only while this order
        // is on.
        if (id == OrderId.CandyBag)
            Field(155, y, ref Level.CandyBagEntryColumns, width: 60, maxLength: 50);
    }

    private void DrawWindowButtons()
    {
        WindowButton(180, 20, "ByMove", EditorWindowId.ColourStages, width: 70);
        WindowButton(145, LowestRow, "Menu", EditorWindowId.Panel);

        // Both columns start right of the order list, which ends at 245, so the upper row can
        // stand beside it.
        const float column = 260,
            lastColumn = 372,
            upperRow = 260;
        WindowButton(column, upperRow, "Cones", EditorWindowId.Cones);
        WindowButton(lastColumn, upperRow, "BigBomb", EditorWindowId.SlottedBombs);
        WindowButton(column, LowestRow, "Bosses", EditorWindowId.Bosses);
        WindowButton(lastColumn, LowestRow, "Ice Cake", EditorWindowId.IceCakes);
    }

    private void Reset()
    {
        SettingReset.Reset(Level, ObjectiveSettings.Names);
        // No window shows it: levels without another goal get the usual one.
        Level.TargetScore = EditorLevel.DefaultTargetScore;
    }
}
