using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows what the player has to do: a row for each objective and each order, as long as there are free ones.</summary>
public partial class LevelReader
{
    private const string IconSheet = "Game-Objectives";
    private const int Rows = 4;

    /// <summary>Trays may take one row more.</summary>
    private const int TrayRows = 5;

    private int rowsTaken;

    private void FillObjectiveRows()
    {
        var board = Board;
        rowsTaken = 0;
        if (Board.Goals.IsOpen(Objective.Jelly)) TakeRow(ObjectiveRow.Jelly, "objLayer", board.Jelly.AtStart, new Vector2(0, -9), new Vector2(54, 51));
        if (Board.Goals.IsOpen(Objective.Stone))
            TakeRow(ObjectiveRow.Stone, Contents.HasThreeLayerStones ? "objWalnut_T" : "objWalnut", board.Stones.AtStart, Vector2.Zero, new Vector2(65, 65));
        if (Board.Goals.IsOpen(Objective.Orders)) ShowOrders();
        if (Board.Goals.IsOpen(Objective.Birds))
        {
            if (board.Birds.HasBirdGoal) TakeRow(ObjectiveRow.Birds, Birds.BirdIcon(document), board.Birds.BirdsLeft);
            else board.Goals.Meet(Objective.Birds);
        }

        if (Board.Goals.IsOpen(Objective.Ingredients)) ShowIngredients();
        board.IceBags.ReadExits(document);
        if (Board.Goals.IsOpen(Objective.Tray))
        {
            board.Trays.Ask();
            TakeRow(ObjectiveRow.Trays, "objFlower", document.Int("FlowerObjectiveCount"), rows: TrayRows);
        }

        if (!Board.Goals.IsOpen(Objective.Flowers)) return;
        var flowers = TakeRow(ObjectiveRow.Flowers, "spObj", document.Int("spObjCount"));
        board.Flowers.SetGoal(flowers, board.FromTop.EntryColumns(document, "CookiesEntryCol"));
    }

    private void ShowOrders()
    {
        var orders = Board.Goals.Orders;
        for (var i = 0; i < orders.Count; i++)
        {
            var order = orders[i];
            if (order == OrderId.CandyBag) Board.CandyBags.SetEntryColumns(Board.FromTop.EntryColumns(document, "CandybagEntryCol"));
            var count = Board.Goals.Asked[i];
            if (TakeRow(ObjectiveRow.OfOrder(order), ref count) is not { } icon) return;
            Board.Goals.SetAsked(i, count);
            OrderIcons.SetOrderIcon(icon, order == OrderId.Popsicle ? Board.Popsicles.Icon : order, Contents);
            if (Order.Find(order) is { } ordered) Fit(icon, new Vector2(0, -ordered.IconDrop), ordered.IconSize);
        }
    }

    // ---- Rows ----

    /// <returns>How many the row asks for.</returns>
    private int TakeRow(string name, string picture, int count, Vector2? place = null, Vector2? size = null, int rows = Rows)
    {
        if (TakeRow(name, ref count, rows) is not { } icon) return count;
        var image = icon.Get<ImageView>();
        if (image != null) image.Sprite = SpriteLoader.FindSprite(IconSheet, picture) ?? "";
        if (size is { } wanted) Fit(icon, place ?? Vector2.Zero, wanted);
        return count;
    }

    /// <summary>The icon of the first free row, which gets this name and count; none when all are taken.</summary>
    private SceneObject? TakeRow(string name, ref int count, int rows = Rows)
    {
        for (var i = 1; i <= rows; i++)
        {
            var row = Screen.ObjectiveRoot == null ? null : Screen.ObjectiveRoot!.Find("objective-" + i.ToString(CultureInfo.InvariantCulture));
            if (row == null || row.ActiveSelf) continue;
            rowsTaken++;
            // What a tester typed on the map.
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
        if (icon.Rect is { } rect) rect.SetSize(size);
    }

    private void LayOutObjectives()
    {
        if (Screen.TargetText != null)
        {
            Screen.TargetText.Text = Board.Score.Target.ToString("##,0", CultureInfo.InvariantCulture);
            Screen.TargetText.Object.Parent!.SetActive(rowsTaken == 0 && Board.Goals.IsOpen(Objective.Score) && !Board.Goals.IsOpen(Objective.BossHealth));
        }

        var panel = Screen.ObjectiveRoot == null ? null : Screen.ObjectiveRoot!.Get<ObjectiveRowsLayout>();
        if (panel != null) panel.CallLater(nameof(panel.LayOutRows), 0.2f);
    }

    private void ShowIngredients()
    {
        TakeRow(ObjectiveRow.Ingredients, "Glass_02", Board.Ingredients.IngredientsLeft);
        var exits = Board.FromTop.ExitCells(document, "IngredientExitCol");
        Board.Ingredients.SetExits(exits.Count > 0 ? exits : Board.Grid.LowestCells(), Board.FromTop.EntryColumns(document, "IngredientEntryCol"));
    }
}
