using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the goals of the level at the head of its screen. Each goal takes the next free row: its picture, and how many
/// are left.
/// </summary>
public partial class LevelReader
{
    /// <summary>The sheet with the pictures of the goals.</summary>
    private const string IconSheet = "Game-Objectives";

    /// <summary>How many rows all goals can take. The fifth row is for trays alone.</summary>
    private const int Rows = 4,
        TrayRows = 5;

    private int rowsTaken;

    private void FillObjectiveRows()
    {
        rowsTaken = 0;
        var (board, goals) = (Board, Board.Goals);
        if (goals.IsOpen(Objective.Jelly))
            TakeRow(ObjectiveRow.Jelly, "objLayer", board.Jelly.AtStart, new Vector2(0, -9), new Vector2(54, 51));
        if (goals.IsOpen(Objective.Stone))
            TakeRow(
                ObjectiveRow.Stone,
                Contents.HasThreeLayerStones ? "objWalnut_T" : "objWalnut",
                board.Stones.AtStart,
                Vector2.Zero,
                new Vector2(65, 65)
            );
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
    }

    // ---- Goals that need more than a row ----

    private void ShowOrders()
    {
        var orders = Board.Goals.Orders;
        for (var i = 0; i < orders.Count; i++)
        {
            var order = orders[i];
            if (order == OrderId.CandyBag)
                Board.CandyBags.SetEntryColumns(Board.FromTop.EntryColumns(document, "CandybagEntryCol"));
            var count = Board.Goals.OrderCounts[i];
            if (TakeRow(ObjectiveRow.OfOrder(order), ref count) is not { } icon)
                return;
            Board.Goals.SetOrderCount(i, count);
            OrderIcons.SetOrderIcon(icon, order == OrderId.Popsicle ? Board.Popsicles.Icon : order, Contents);
            if (Order.Find(order) is { } ordered)
                Fit(icon, new Vector2(0, -ordered.IconDrop), ordered.IconSize);
        }
    }

    /// <summary>Levels can also have birds without asking for them.</summary>
    private void ShowBirds()
    {
        if (Board.Birds.HasBirdGoal)
            TakeRow(ObjectiveRow.Birds, Birds.BirdIcon(document), Board.Birds.BirdsLeft);
        else
            Board.Goals.Meet(Objective.Birds);
    }

    private void ShowIngredients()
    {
        TakeRow(ObjectiveRow.Ingredients, "Glass_02", Board.Ingredients.IngredientsLeft);
        var exits = Board.FromTop.ExitCells(document, "IngredientExitCol");
        Board.Ingredients.SetExits(
            exits.Count > 0 ? exits : Board.Grid.LowestCells(),
            Board.FromTop.EntryColumns(document, "IngredientEntryCol")
        );
    }

    private void ShowTrays()
    {
        Board.Trays.Ask();
        TakeRow(ObjectiveRow.Trays, "objFlower", document.Int("FlowerObjectiveCount"), rows: TrayRows);
    }

    private void ShowFlowers()
    {
        var flowers = TakeRow(ObjectiveRow.Flowers, "spObj", document.Int("spObjCount"));
        Board.Flowers.SetGoal(flowers, Board.FromTop.EntryColumns(document, "CookiesEntryCol"));
    }

    // ---- Rows ----

    /// <summary>Fills the first free row.</summary>
    /// <param name="name">From <see cref="ObjectiveRow"/>. The game finds the row by it later.</param>
    /// <param name="count">How many the level asks for.</param>
    /// <param name="place">Moves the picture within the row. Counts only with a size.</param>
    /// <param name="rows">How many rows this goal may look at.</param>
    /// <returns>How many the row asks for: a tester may have changed that.</returns>
    private int TakeRow(
        string name,
        string picture,
        int count,
        Vector2? place = null,
        Vector2? size = null,
        int rows = Rows
    )
    {
        if (TakeRow(name, ref count, rows) is not { } icon)
            return count;
        var image = icon.Get<ImageView>();
        if (image != null)
            image.Sprite = SpriteLoader.FindSprite(IconSheet, picture) ?? "";
        if (size is { } wanted)
            Fit(icon, place ?? Vector2.Zero, wanted);
        return count;
    }

    /// <summary>Gives the first free row this name and count.</summary>
    /// <returns>The place for its picture; null if all rows are taken.</returns>
    private SceneObject? TakeRow(string name, ref int count, int rows = Rows)
    {
        for (var i = 1; i <= rows; i++)
        {
            var row =
                Screen.ObjectiveRoot == null
                    ? null
                    : Screen.ObjectiveRoot!.Find("objective-" + i.ToString(CultureInfo.InvariantCulture));
            if (row == null || row.ActiveSelf)
                continue;
            rowsTaken++;
            // Testers can type on the map how many more each row asks for.
            count += TesterChanges.AddedToGoal(rowsTaken);
            row.Name = name;
            row.Require(ObjectiveRow.Count).Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
            row.SetActive(true);
            return row.Require(ObjectiveRow.Icon);
        }

        return null;
    }

    private static void Fit(SceneObject icon, Vector2 place, Vector2 size)
    {
        icon.AnchoredPosition = place;
        if (icon.Rect is { } rect)
            rect.SetSize(size);
    }

    /// <summary>
    /// Spreads the rows over their panel. If there are none, the panel shows the points to be reached.
    /// </summary>
    private void LayOutObjectives()
    {
        if (Screen.TargetText != null)
        {
            var asksForPoints =
                rowsTaken == 0 && Board.Goals.IsOpen(Objective.Score) && !Board.Goals.IsOpen(Objective.BossHealth);
            Screen.TargetText.Text = Board.Score.Target.ToString("##,0", CultureInfo.InvariantCulture);
            Screen.TargetText.Object.Parent!.SetActive(asksForPoints);
        }

        var panel = Screen.ObjectiveRoot == null ? null : Screen.ObjectiveRoot!.Get<ObjectiveRowsLayout>();
        if (panel != null)
            panel.CallLater(nameof(panel.LayOutRows), 0.2f);
    }
}
