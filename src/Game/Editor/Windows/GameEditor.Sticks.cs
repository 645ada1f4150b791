using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for sticks, and the grid beside it on which they are laid.</summary>
public sealed partial class GameEditor
{
    // ---- The window, in which a kind of stick is chosen ----

    /// <summary>Whether a click on a cell lays a stick along its lower edge; otherwise along the right one.</summary>
    private bool isNewStickLying;

    private bool isNewStickBreakable = true;

    /// <summary>
    /// Hits that break a new stick, as they stand in the field. It may be empty while another number is typed.
    /// </summary>
    private string hitsOfNewStick = "1";

    private void StickWindow()
    {
        if (Button(150, 285, "Reset"))
            OfferSaveThen(ResetSticks);
        WindowButton(250, 285, "Menu", EditorScreen.Panel);
        StickChoice(5, "Breakable V", isLying: false, isBreakable: true);
        StickChoice(25, "Breakable H", isLying: true, isBreakable: true);
        StickChoice(45, "NonBreakable V", isLying: false, isBreakable: false);
        StickChoice(65, "NonBreakable H", isLying: true, isBreakable: false);
        if (isNewStickBreakable)
            Field(115, isNewStickLying ? 25 : 5, ref hitsOfNewStick, width: 20, most: 2);
    }

    private void StickChoice(float y, string text, bool isLying, bool isBreakable)
    {
        var isChosen = isNewStickLying == isLying && isNewStickBreakable == isBreakable;
        if (Choice(0, y, text, isChosen, width: 110))
            (isNewStickLying, isNewStickBreakable) = (isLying, isBreakable);
    }

    private void ResetSticks()
    {
        Sticks.Clear();
        ShowSticks(InnerGridContainer, StickCellName);
    }

    // ---- The grid beside the window, on which sticks are laid ----

    /// <summary>Cells of this grid have this name, with their row and column.</summary>
    private const string StickCellName = "StickBlock";

    private void GenerateStickGrid()
    {
        AddNumbers(InnerGridContainer, InnerGridPosition, NumberDistance);
        foreach (var (row, column) in CellShapes.RectangleShape(RowsOnBoard, ColumnsOnBoard))
        {
            if (AddInnerCell("Prefabs/StickBlock_Editor", StickCellName, row, column) is not { } cell)
                continue;
            var look = EditorPictures.LookOfCell(OutlineAt(row, column));
            cell.Require("tile").Require<SpriteView>().Sprite = look.Length > 0 ? look[0].Name : "";
        }

        ShowSticks(InnerGridContainer, StickCellName);
    }

    /// <summary>Lays a stick of the chosen kind on the edge of a cell; the same kind again takes it away.</summary>
    private void ToggleStick(SceneObject cell)
    {
        var first = PlaceOf(cell);
        var second = isNewStickLying ? first with { Row = first.Row + 1 } : first with { Column = first.Column + 1 };
        // There is no cell beyond the last one.
        if (Math.Max(second.Row, second.Column) == MostLines)
            return;
        var old = Sticks.Find(stick => stick.First == first && stick.Second == second);
        if (old is not null)
            Sticks.Remove(old);
        if (old is null || old.IsBreakable != isNewStickBreakable)
            Sticks.Add(NewStick(first, second));
        ShowSticks(InnerGridContainer, StickCellName);
    }

    private StickSettings NewStick((int Row, int Column) first, (int Row, int Column) second)
    {
        var hits = Math.Max(hitsOfNewStick.ToIntOrDefault(1), 1);
        return new StickSettings
        {
            FirstRow = Text(first.Row),
            FirstColumn = Text(first.Column),
            SecondRow = Text(second.Row),
            SecondColumn = Text(second.Column),
            IsBreakable = isNewStickBreakable,
            Hits = isNewStickBreakable ? Text(hits) : "0",
        };
    }

    // ---- On any grid ----

    /// <summary>Shows the sticks on the cells of a grid.</summary>
    /// <param name="cellName">What its cells are called, before their row and column.</param>
    private void ShowSticks(SceneObject grid, string cellName)
    {
        foreach (var cell in grid.Children)
        {
            cell.ShowPart("stickH", false);
            cell.ShowPart("stickV", false);
        }

        foreach (var stick in Sticks)
            if (grid.Find(NameOf(cellName, stick.First.Row, stick.First.Column)) is { } cell)
                ShowStick(stick, cell);
    }

    private static void ShowStick(StickSettings stick, SceneObject cell)
    {
        var isLying = stick.Second.Row > stick.First.Row;
        var isStanding = stick.Second.Column > stick.First.Column;
        if (!isLying && !isStanding)
            return;
        var bar = cell.Require(isLying ? "stickH" : "stickV");
        bar.Require<SpriteView>().Sprite =
            !stick.IsBreakable ? "stick"
            : stick.Hits == "1" ? "stickBreakable1"
            : "stickBreakable";
        bar.Require("txt_path").Require<TextView>().Text = stick.IsBreakable ? stick.Hits : "";
        bar.SetActive(true);
    }
}
