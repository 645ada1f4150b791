using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sticks in the level editor. They stand between two neighbouring cells, so that nothing is swapped or falls across. Each has an entry in all of these lists;
/// the first <see cref="OpenSticks"/> entries are open ones, and nothing is ever put there.
/// <para>This file has their settings in a level, how these are saved and read, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    private const int OpenSticks = 50;

    /// <summary>The upper or left one of the two cells. It shows the stick.</summary>
    public readonly List<string> StickFirstRows = ListOf(OpenSticks, NotSet);

    public readonly List<string> StickFirstColumns = ListOf(OpenSticks, NotSet);

    public readonly List<string> StickSecondRows = ListOf(OpenSticks, NotSet);
    public readonly List<string> StickSecondColumns = ListOf(OpenSticks, NotSet);

    public readonly List<bool> IsStickBreakable = ListOf(OpenSticks, false);

    /// <summary>How many hits break it.</summary>
    public readonly List<string> StickHits = ListOf(OpenSticks, NotSet);

    private List<string>[] StickPlaces => [StickFirstRows, StickFirstColumns, StickSecondRows, StickSecondColumns];

    /// <summary>The place of the stick in all lists; -1 if there is none between these cells.</summary>
    /// <param name="place">Row and column of the first cell, then of the second.</param>
    internal int FindStick(string[] place) =>
        Enumerable
            .Range(0, StickFirstRows.Count)
            .FirstOrDefault(i => place.SequenceEqual(StickPlaces.Select(texts => texts[i])), -1);

    internal void AddStick(string[] place, bool isBreakable, string hits)
    {
        foreach (var (texts, text) in StickPlaces.Zip(place))
            texts.Add(text);
        IsStickBreakable.Add(isBreakable);
        StickHits.Add(hits);
    }

    internal void RemoveStick(int i)
    {
        foreach (var texts in StickPlaces)
            texts.RemoveAt(i);
        IsStickBreakable.RemoveAt(i);
        StickHits.RemoveAt(i);
    }

    internal void RemoveAllSticks()
    {
        for (var i = StickFirstRows.Count - 1; i >= 0; i--)
            if (StickFirstRows[i] != NotSet)
                RemoveStick(i);
    }
}

internal sealed partial class DocumentWriter
{
    private void WriteSticks()
    {
        for (var i = 0; i < level.StickFirstRows.Count; i++)
        {
            string[] places =
            [
                level.StickFirstRows[i],
                level.StickFirstColumns[i],
                level.StickSecondRows[i],
                level.StickSecondColumns[i],
            ];
            var numbers = Array.ConvertAll(places, place => place.ToIntOrDefault(-1));
            if (!board.IsInside((numbers[0], numbers[1])) || !board.IsInside((numbers[2], numbers[3])))
                continue;
            var stick = new XElement(
                "Stick",
                new XElement("Block1Row", places[0]),
                new XElement("Block1Col", places[1]),
                new XElement("Block2Row", places[2]),
                new XElement("Block2Col", places[3]),
                new XElement("IsBreakable", Text(level.IsStickBreakable[i]))
            );
            if (level.IsStickBreakable[i])
                stick.Add(new XElement("Count", level.StickHits[i]));
            root.Add(stick);
        }
    }
}

internal sealed partial class DocumentReader
{
    private void LoadSticks()
    {
        foreach (var stick in document.Descendants("Stick"))
            level.AddStick(
                [stick.Text("Block1Row"), stick.Text("Block1Col"), stick.Text("Block2Row"), stick.Text("Block2Col")],
                stick.Bool("IsBreakable"),
                stick.Text("Count", "0")
            );
    }
}

public sealed partial class GameEditor
{
    /// <summary>
    /// The kind of stick that a click on a cell lays: along its right edge if it stands, along the lower one if it
    /// lies.
    /// </summary>
    private bool isNewStickLying,
        isNewStickSolid;

    /// <summary>
    /// Hits that break a new stick, as they stand in the field. It may be empty while another number is typed.
    /// </summary>
    private string hitsOfNewStick = "1";

    private void StickWindow()
    {
        if (Press(150, 285, 80, "Reset"))
            Leave(ResetSticks);
        if (Press(250, 285, 80, "Menu"))
            OpenPanel();
        StickChoice(5, "Breakable V", isLying: false, isSolid: false);
        StickChoice(25, "Breakable H", isLying: true, isSolid: false);
        StickChoice(45, "NonBreakable V", isLying: false, isSolid: true);
        StickChoice(65, "NonBreakable H", isLying: true, isSolid: true);
        if (!isNewStickSolid)
            Field(115, isNewStickLying ? 25 : 5, 20, ref hitsOfNewStick, 2);
    }

    private void StickChoice(float y, string text, bool isLying, bool isSolid)
    {
        var isChosen = (isNewStickLying, isNewStickSolid) == (isLying, isSolid);
        if (Choice(0, y, 110, isChosen, text))
            (isNewStickLying, isNewStickSolid) = (isLying, isSolid);
    }

    /// <summary>Cells of the grid beside the window have this name, with their row and column.</summary>
    private const string StickCellName = "StickBlock";

    /// <summary>Shows the shape of the board beside the window, for sticks to be laid on it.</summary>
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

    /// <summary>Shows the sticks on the cells of a grid.</summary>
    /// <param name="name">What its cells are called, before their row and column.</param>
    private void ShowSticks(SceneObject grid, string name)
    {
        foreach (var cell in grid.Children)
        {
            cell.ShowPart("stickH", false);
            cell.ShowPart("stickV", false);
        }

        for (var i = 0; i < StickFirstRows.Count; i++)
        {
            if (grid.Find($"{name}_{StickFirstRows[i]}_{StickFirstColumns[i]}") is not { } cell)
                continue;
            var isLying = StickSecondRows[i].ToIntOrDefault(-1) > StickFirstRows[i].ToIntOrDefault(-1);
            if (!isLying && StickSecondColumns[i].ToIntOrDefault(-1) <= StickFirstColumns[i].ToIntOrDefault(-1))
                continue;
            var bar = cell.Require(isLying ? "stickH" : "stickV");
            bar.Require<SpriteView>().Sprite =
                !IsStickBreakable[i] ? "stick"
                : StickHits[i] == "1" ? "stickBreakable1"
                : "stickBreakable";
            bar.Require("txt_path").Require<TextView>().Text = IsStickBreakable[i] ? StickHits[i] : "";
            bar.SetActive(true);
        }
    }

    /// <summary>Lays a stick of the chosen kind on the edge of a cell; the same kind again takes it away.</summary>
    private void ToggleStick(SceneObject cell)
    {
        var (isLying, isBreakable) = (isNewStickLying, !isNewStickSolid);
        var (row, column) = PlaceOf(cell);
        // There is no cell beyond the last one.
        if ((isLying ? row : column) == MostLines - 1)
            return;
        string[] place = [Text(row), Text(column), Text(isLying ? row + 1 : row), Text(isLying ? column : column + 1)];
        var old = FindStick(place);
        var isSame = old >= 0 && IsStickBreakable[old] == isBreakable;
        if (old >= 0)
            RemoveStick(old);
        if (!isSame)
            AddStick(place, isBreakable, isBreakable ? Text(Math.Max(hitsOfNewStick.ToIntOrDefault(1), 1)) : "0");
        ShowSticks(InnerGridContainer, StickCellName);
    }

    private void ResetSticks()
    {
        RemoveAllSticks();
        ShowSticks(InnerGridContainer, StickCellName);
    }
}
