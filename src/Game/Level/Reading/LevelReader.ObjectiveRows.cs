using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sets up the goals of the level. Each takes the next free row at the head of the screen, with its picture and how
/// many are left. Things that come or leave through certain columns are told these here, too.
/// </summary>
public partial class LevelReader
{
    /// <summary>The sheet with the pictures of the goals.</summary>
    private const string IconSheet = "Game-Objectives";

    /// <summary>The number of the last row that any goal can take. The one after it is for trays alone.</summary>
    private const int LastGoalRow = 4,
        LastTrayRow = 5;

    private int rowsTaken;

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
        var orders = Board.Goals.Orders;
        for (var i = 0; i < orders.Count; i++)
        {
            var order = orders[i];
            if (order == OrderId.CandyBag)
                Board.CandyBags.SetEntryColumns(Board.FromTop.EntryColumns(document, "CandybagEntryCol"));
            if (ClaimRow(ObjectiveRow.OfOrder(order), Board.Goals.OrderCounts[i], LastGoalRow) is not var (icon, count))
                return;
            Board.Goals.SetOrderCount(i, count);
            OrderIcons.SetOrderIcon(icon, order == OrderId.Popsicle ? Board.Popsicles.Icon : order, Contents);
            if (Order.Find(order) is { } ordered)
                PlaceIcon(icon, new IconPlace(ordered.IconSize, ordered.IconDrop));
        }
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
        var exits = Board.FromTop.ExitCells(document, "IngredientExitCol");
        Board.Ingredients.SetExits(
            exits.Count > 0 ? exits : Board.Grid.LowestCells(),
            Board.FromTop.EntryColumns(document, "IngredientEntryCol")
        );
    }

    private void SetUpTrays()
    {
        Board.Trays.Ask();
        TakeRow(ObjectiveRow.Trays, "objFlower", document.Int("FlowerObjectiveCount"), lastRow: LastTrayRow);
    }

    private void SetUpFlowers()
    {
        var flowers = TakeRow(ObjectiveRow.Flowers, "spObj", document.Int("spObjCount"));
        Board.Flowers.SetGoal(flowers, Board.FromTop.EntryColumns(document, "CookiesEntryCol"));
    }

    // ---- Rows ----

    /// <summary>Where the picture of a goal is in its row.</summary>
    /// <param name="Drop">How far it is below the usual height.</param>
    private readonly record struct IconPlace(Vector2 Size, float Drop = 0);

    /// <summary>Shows a goal in the first free row. If there is none, the goal counts all the same.</summary>
    /// <param name="name">From <see cref="ObjectiveRow"/>. The game finds the row by it later.</param>
    /// <param name="count">How many the level asks for.</param>
    /// <param name="place">Null: the picture stays as the template has it.</param>
    /// <param name="lastRow">The number of the last row that this goal can take.</param>
    /// <returns>How many the player has to reach: a tester may have changed that.</returns>
    private int TakeRow(string name, string picture, int count, IconPlace? place = null, int lastRow = LastGoalRow)
    {
        if (ClaimRow(name, count, lastRow) is not var (icon, shownCount))
            return count;
        var image = icon.Get<ImageView>();
        if (image != null)
            image.Sprite = SpriteLoader.FindSprite(IconSheet, picture) ?? "";
        if (place is { } wanted)
            PlaceIcon(icon, wanted);
        return shownCount;
    }

    /// <summary>Gives the first free row this name and count.</summary>
    /// <returns>The object for its picture, and the count that it shows; null if all rows are taken.</returns>
    private (SceneObject Icon, int Count)? ClaimRow(string name, int count, int lastRow)
    {
        if (FindFreeRow(lastRow) is not { } row)
            return null;
        rowsTaken++;
        // Testers can type on the map how many more each row asks for.
        count += TesterChanges.AddedToGoal(rowsTaken);
        row.Name = name;
        row.Require(ObjectiveRow.Count).Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
        row.SetActive(true);
        return (row.Require(ObjectiveRow.Icon), count);
    }

    /// <summary>Free rows are hidden, and are called "objective-1" and so on.</summary>
    private static SceneObject? FindFreeRow(int lastRow)
    {
        var panel = Screen.ObjectiveRoot;
        if (panel == null)
            return null;
        for (var number = 1; number <= lastRow; number++)
        {
            if (panel.Find("objective-" + number.ToString(CultureInfo.InvariantCulture)) is { ActiveSelf: false } row)
                return row;
        }

        return null;
    }

    private static void PlaceIcon(SceneObject icon, IconPlace place)
    {
        icon.AnchoredPosition = new Vector2(0, -place.Drop);
        if (icon.Rect is { } rect)
            rect.SetSize(place.Size);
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
