using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sets up the goals of a new level: shows them on the screen, and reads the columns in which the things that they ask
/// for come onto the board or leave it.
/// </summary>
/// <param name="contents">What the level has on its cells.</param>
internal sealed class GoalSetUp(Board board, LevelScreen screen, LevelDocument document, LevelContents contents)
{
    // What levels call trays and flowers.
    internal const string TrayCount = "FlowerObjectiveCount",
        FlowerCount = "spObjCount";

    // Pictures that are larger than in the template, and how much lower one of them stands.
    private static readonly Vector2 JellySize = new(54, 51),
        StoneSize = new(65, 65);
    private const float JellyDrop = 9;

    private readonly FreeGoalRows rows = new(screen.ObjectiveRoot);

    internal void SetUpAll()
    {
        var goals = board.Goals;
        if (goals.IsOpen(Objective.Jelly))
            SetUpJelly();
        if (goals.IsOpen(Objective.Stone))
            SetUpStones();
        if (goals.IsOpen(Objective.Orders))
            SetUpOrders();
        if (goals.IsOpen(Objective.Birds))
            SetUpBirds();
        if (goals.IsOpen(Objective.Ingredients))
            SetUpIngredients();
        if (goals.IsOpen(Objective.Tray))
            SetUpTrays();
        if (goals.IsOpen(Objective.Flowers))
            SetUpFlowers();
        ShowPoints();
        LayOutRows();
    }

    private void SetUpJelly()
    {
        if (ShowGoal(ObjectiveRow.Jelly, GoalIcons.Jelly, board.Jelly.LayersAtStart) is { } row)
            row.PlaceIcon(JellySize, JellyDrop);
    }

    private void SetUpStones()
    {
        if (ShowGoal(ObjectiveRow.Stone, GoalIcons.StonesOf(contents), board.Stones.HitsAtStart) is { } row)
            row.PlaceIcon(StoneSize);
    }

    private void SetUpOrders()
    {
        if (board.OpenOrders.Has(OrderId.CandyBag))
            board.CandyBagEntries.SetColumns(board.EntriesAndExits.EntryColumns(document, "CandybagEntryCol"));
        foreach (var order in board.OpenOrders.All)
            ShowOrder(order);
    }

    /// <summary>Once the rows are full, an order has none. It has to be filled all the same.</summary>
    private void ShowOrder(OpenOrder order)
    {
        if (rows.Take(ObjectiveRow.OfOrder(order.Id), order.Wanted) is not { } row)
            return;
        // A tester may have raised the count.
        order.Wanted = row.Count;
        OrderIcons.Show(row.Icon, order.Id, contents);
        row.PlaceIcon(order.Definition.IconSize, order.Definition.IconDrop);
    }

    /// <summary>This goal is open in all levels with birds, but some do not ask for them.</summary>
    private void SetUpBirds()
    {
        if (board.Birds.HasBirdGoal)
            ShowGoal(ObjectiveRow.Birds, BirdShapes.IconFor(document), board.Birds.BirdsLeft);
        else
            board.Goals.MarkMet(Objective.Birds);
    }

    private void SetUpIngredients()
    {
        ShowGoal(ObjectiveRow.Ingredients, GoalIcons.Ingredients, board.Ingredients.IngredientsLeft);
        var exits = board.EntriesAndExits.ExitCells(document, "IngredientExitCol");
        foreach (var exit in exits.Count > 0 ? exits : board.Grid.LowestCells())
            board.IngredientExits.Add(exit);
        board.Ingredients.SetEntryColumns(board.EntriesAndExits.EntryColumns(document, "IngredientEntryCol"));
    }

    private void SetUpTrays()
    {
        board.Trays.MakeGoal();
        var count = document.GetInt(TrayCount);
        ShowGoal(ObjectiveRow.Trays, GoalIcons.Trays, count, FreeGoalRows.LastTrayRow);
    }

    private void SetUpFlowers()
    {
        var count = document.GetInt(FlowerCount);
        var row = ShowGoal(ObjectiveRow.Flowers, GoalIcons.Flowers, count);
        // A tester may have raised the count in the row.
        board.CookieDolls.SetGoal(row?.Count ?? count);
        board.Flowers.SetEntryColumns(board.EntriesAndExits.EntryColumns(document, "CookiesEntryCol"));
    }

    /// <returns>Null if there is no row left.</returns>
    private GoalRow? ShowGoal(string name, string picture, int count, int lastRow = FreeGoalRows.LastGoalRow)
    {
        var row = rows.Take(name, count, lastRow);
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
        var isVisible = goals.IsOpen(Objective.Score) && !goals.IsOpen(Objective.BossHealth) && rows.AreAllFree;
        screen.TargetText.Text = board.Score.Target.ToString("##,0", CultureInfo.InvariantCulture);
        screen.TargetText.Object.Parent!.SetActive(isVisible);
    }

    /// <summary>Spreads the rows over their panel, once all of them are there.</summary>
    private void LayOutRows()
    {
        const float delay = 0.2f;
        var panel = screen.ObjectiveRoot;
        var layout = panel == null ? null : panel.Get<ObjectiveRowsLayout>();
        if (layout != null)
            layout.CallLater(nameof(layout.LayOutRows), delay);
    }
}
