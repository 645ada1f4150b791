using System.Globalization;
using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Sets up the goals of the level, and shows them at the head of its screen. Things that have to leave the board, or
/// come in from the top, are told through which columns.
/// </summary>
public partial class LevelReader
{
    /// <summary>The sheet with the pictures of the goals.</summary>
    private const string IconSheet = "Game-Objectives";

    private void FillObjectiveRows()
    {
        rowsTaken = 0;
        var (board, goals) = (Board, Board.Goals);
        if (goals.IsOpen(Objective.Jelly))
            TakeRow(ObjectiveRow.Jelly, "objLayer", board.Jelly.AtStart, new IconPlace(new(54, 51), Drop: 9));
        if (goals.IsOpen(Objective.Stone))
        {
            var picture = Contents.HasThreeLayerStones ? "objWalnut_T" : "objWalnut";
            TakeRow(ObjectiveRow.Stone, picture, board.Stones.AtStart, new IconPlace(new(65, 65)));
        }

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
    }

    // ---- Goals that need more than a row ----

    private void SetUpOrders()
    {
        for (var place = 0; place < Board.Goals.Orders.Count; place++)
            if (!TryShowOrder(place))
                return;
    }

    /// <returns>False if there is no row left for the order.</returns>
    private bool TryShowOrder(int place)
    {
        var order = Board.Goals.Orders[place];
        if (order == OrderId.CandyBag)
            Board.CandyBags.SetEntryColumns(Board.EntriesAndExits.EntryColumns(document, "CandybagEntryCol"));
        if (ClaimRow(ObjectiveRow.OfOrder(order), Board.Goals.OrderCounts[place], LastGoalRow) is not var (icon, count))
            return false;
        Board.Goals.SetOrderCount(place, count);
        OrderIcons.SetOrderIcon(icon, order == OrderId.Popsicle ? Board.Popsicles.Icon : order, Contents);
        if (Order.Find(order) is { } ordered)
            PlaceIcon(icon, new IconPlace(ordered.IconSize, ordered.IconDrop));
        return true;
    }

    /// <summary>Levels can also have birds without asking for them.</summary>
    private void SetUpBirds()
    {
        if (Board.Birds.HasBirdGoal)
            TakeRow(ObjectiveRow.Birds, BirdShapes.IconFor(document), Board.Birds.BirdsLeft);
        else
            Board.Goals.Meet(Objective.Birds);
    }

    private void SetUpIngredients()
    {
        TakeRow(ObjectiveRow.Ingredients, "Glass_02", Board.Ingredients.IngredientsLeft);
        var exits = Board.EntriesAndExits.ExitCells(document, "IngredientExitCol");
        foreach (var exit in exits.Count > 0 ? exits : Board.Grid.LowestCells())
            Board.IngredientExits.Add(exit);
        Board.Ingredients.SetEntryColumns(Board.EntriesAndExits.EntryColumns(document, "IngredientEntryCol"));
    }

    private void SetUpTrays()
    {
        Board.Trays.Ask();
        TakeRow(ObjectiveRow.Trays, "objFlower", document.Int("FlowerObjectiveCount"), lastRow: LastTrayRow);
    }

    private void SetUpFlowers()
    {
        Board.CookieDolls.SetGoal(TakeRow(ObjectiveRow.Flowers, "spObj", document.Int("spObjCount")));
        Board.Flowers.SetEntryColumns(Board.EntriesAndExits.EntryColumns(document, "CookiesEntryCol"));
    }

    /// <summary>
    /// Spreads the rows over their panel. If there are none, the panel shows the points to be reached.
    /// </summary>
    private void LayOutObjectives()
    {
        if (Screen.TargetText != null)
        {
            var goals = Board.Goals;
            var asksForPoints = goals.IsOpen(Objective.Score) && !goals.IsOpen(Objective.BossHealth) && rowsTaken == 0;
            Screen.TargetText.Text = Board.Score.Target.ToString("##,0", CultureInfo.InvariantCulture);
            Screen.TargetText.Object.Parent!.SetActive(asksForPoints);
        }

        var panel = Screen.ObjectiveRoot == null ? null : Screen.ObjectiveRoot!.Get<ObjectiveRowsLayout>();
        if (panel != null)
            panel.CallLater(nameof(panel.LayOutRows), 0.2f);
    }
}
