/*
 * Fills the goal panel from goals that the board has already counted and from numbers in the level
 * document. ShowAll asks the board which objectives are open, and the method for an open one takes
 * a row from the shared FreeGoalRows, then sets its picture and count. Some of these methods also
 * hand the board what play needs, such as entry columns, exits and the count of a goal. The points
 * come after the other goals, as they depend on whether a row has been taken.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the goals of a new level at the head of its screen. Things that have to leave the board, or come in from the
/// top, are told through which columns.
/// </summary>
/// <param name="contents">What the level has on its cells.</param>
internal sealed class GoalSetUp(Board board, LevelScreen screen, LevelDocument document, LevelContents contents)
{
    private readonly FreeGoalRows rows = new(screen.ObjectiveRoot);

    internal void ShowAll()
    {
        var goals = board.Goals;
        if (goals.IsOpen(Objective.Jelly))
            ShowJelly();
        if (goals.IsOpen(Objective.Stone))
            ShowStones();
        if (goals.IsOpen(Objective.Orders))
            ShowOrders();
        if (goals.IsOpen(Objective.Birds))
            ShowBirds();
        if (goals.IsOpen(Objective.Ingredients))
            ShowIngredients();
        if (goals.IsOpen(Objective.Tray))
            ShowTrays();
        if (goals.IsOpen(Objective.Flowers))
            ShowFlowers();
        // Must follow the goals above: it reads from the rows whether one of them has been taken.
        ShowPoints();
        LayOutRows();
    }

    private void ShowJelly()
    {
        if (ShowGoal(ObjectiveRow.Jelly, GoalIcons.Jelly, board.Jelly.AtStart) is { } row)
            FreeGoalRows.PlaceIcon(row.Icon, new Vector2(54, 51), drop: 9);
    }

    private void ShowStones()
    {
        if (ShowGoal(ObjectiveRow.Stone, GoalIcons.StonesOf(contents), board.Stones.AtStart) is { } row)
            FreeGoalRows.PlaceIcon(row.Icon, new Vector2(65, 65));
    }

    private void ShowOrders()
    {
        foreach (var order in board.OpenOrders.All)
        {
            // Done before a row is asked for, so a candy bag order that finds no free row still
            // has its entry columns.
            if (order.Id == OrderId.CandyBag)
                board.CandyBags.SetEntryColumns(board.EntriesAndExits.EntryColumns(document, "CandybagEntryCol"));
            if (rows.Take(ObjectiveRow.OfOrder(order.Id), order.Wanted) is not { } row)
                return;
            // From here on the order wants the number that its row holds.
            order.Wanted = row.Count;
            OrderIcons.SetOrderIcon(row.Icon, order.Id, contents);
            FreeGoalRows.PlaceIcon(row.Icon, order.Rules.IconSize, order.Rules.IconDrop);
        }
    }

    /// <summary>Levels can also have birds without asking for them.</summary>
    private void ShowBirds()
    {
        // Birds that nobody asked for take no row, so they don't keep ShowPoints from showing the
        // score.
        if (board.Birds.HasBirdGoal)
            ShowGoal(ObjectiveRow.Birds, BirdShapes.IconFor(document), board.Birds.BirdsLeft);
        else
            board.Goals.Meet(Objective.Birds);
    }

    private void ShowIngredients()
    {
        ShowGoal(ObjectiveRow.Ingredients, GoalIcons.Ingredients, board.Ingredients.IngredientsLeft);
        var exits = board.EntriesAndExits.ExitCells(document, "IngredientExitCol");
        // If the level names no exits, the lowest cells of the grid serve as exits.
        foreach (var exit in exits.Count > 0 ? exits : board.Grid.LowestCells())
            board.IngredientExits.Add(exit);
        board.Ingredients.SetEntryColumns(board.EntriesAndExits.EntryColumns(document, "IngredientEntryCol"));
    }

    private void ShowTrays()
    {
        board.Trays.MakeGoal();
        var count = document.Int("FlowerObjectiveCount");
        ShowGoal(ObjectiveRow.Trays, GoalIcons.Trays, count, FreeGoalRows.LastTrayRow);
    }

    private void ShowFlowers()
    {
        var count = document.Int("spObjCount");
        // The number in the row counts. Without a row, the goal is the number from the level.
        board.CookieDolls.SetGoal(ShowGoal(ObjectiveRow.Flowers, GoalIcons.Flowers, count)?.Count ?? count);
        board.Flowers.SetEntryColumns(board.EntriesAndExits.EntryColumns(document, "CookiesEntryCol"));
    }

    /// <returns>Null if there is no row left.</returns>
    private GoalRow? ShowGoal(string name, string picture, int count, int lastRow = FreeGoalRows.LastGoalRow)
    {
        var row = rows.Take(name, count, lastRow);
        // Without a row, image is null too, so the picture is skipped and the caller gets null.
        var image = row?.Icon.Get<ImageView>();
        if (image != null)
            image.Sprite = PictureFolder.FindSprite(OrderIcons.IconSheet, picture) ?? "";
        return row;
    }

    /// <summary>A level that asks for nothing else shows the points to reach.</summary>
    private void ShowPoints()
    {
        if (screen.TargetText == null)
            return;
        var goals = board.Goals;
        // The boss is asked for by name because his goal takes no row here, so AreAllFree can't
        // tell of him.
        var isSeen = goals.IsOpen(Objective.Score) && !goals.IsOpen(Objective.BossHealth) && rows.AreAllFree;
        // The text is set even if it stays hidden. A target of 12500 reads "12,500" whatever the
        // language of the device.
        screen.TargetText.Text = board.Score.Target.ToString("##,0", CultureInfo.InvariantCulture);
        screen.TargetText.Object.Parent!.SetActive(isSeen);
    }

    /// <summary>Spreads the rows over their panel, once all of them are there.</summary>
    private void LayOutRows()
    {
        var layout = screen.ObjectiveRoot == null ? null : screen.ObjectiveRoot!.Get<ObjectiveRowsLayout>();
        if (layout != null)
            layout.CallLater(nameof(layout.LayOutRows), 0.2f);
    }
}
