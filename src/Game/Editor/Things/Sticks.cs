using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Bars between two cells. The upper or left cell shows the bar.</summary>
public abstract partial class EditorLevel
{
    public readonly List<string> StickFirstRows = Of(50, "-1"), StickFirstColumns = Of(50, "-1"), StickSecondRows = Of(50, "-1"), StickSecondColumns = Of(50, "-1");
    public readonly List<bool> IsStickBreakable = Of(50, entry: false);
    public readonly List<string> StickHits = [.. Of(26, "1"), .. Of(24, "-1")];
}

internal sealed partial class DocumentWriter
{
    private void WriteSticks()
    {
        for (var i = 0; i < level.StickFirstRows.Count; i++)
        {
            string[] places = [level.StickFirstRows[i], level.StickFirstColumns[i], level.StickSecondRows[i], level.StickSecondColumns[i]];
            var numbers = Array.ConvertAll(places, place => place.ToIntOrDefault(-1));
            if (Array.Exists(numbers, number => number < 0) || Math.Max(numbers[0], numbers[2]) >= Rows || Math.Max(numbers[1], numbers[3]) >= Columns) continue;
            var stick = new XElement("Stick", new XElement("Block1Row", places[0]), new XElement("Block1Col", places[1]), new XElement("Block2Row", places[2]),
                new XElement("Block2Col", places[3]), new XElement("IsBreakable", Text(level.IsStickBreakable[i])));
            if (level.IsStickBreakable[i]) stick.Add(new XElement("Count", level.StickHits[i]));
            root.Add(stick);
        }
    }
}

internal sealed partial class DocumentReader
{
    private void LoadSticks()
    {
        foreach (var stick in document.Descendants("Stick"))
        {
            level.StickFirstRows.Add(stick.Text("Block1Row"));
            level.StickFirstColumns.Add(stick.Text("Block1Col"));
            level.StickSecondRows.Add(stick.Text("Block2Row"));
            level.StickSecondColumns.Add(stick.Text("Block2Col"));
            level.IsStickBreakable.Add(stick.Bool("IsBreakable"));
            level.StickHits.Add(stick.Text("Count", "0"));
        }
    }
}

public sealed partial class GameEditor
{
    private bool isBreakableLying, isSolidStanding, isSolidLying;

    /// <summary>As it stands in the field, which may be empty while another number is typed.</summary>
    private string hitsOfSticks = "1";

    private int HitsOfNewStick => Math.Max(hitsOfSticks.ToIntOrDefault(1), 1);

    private void StickWindow()
    {
        if (Press(150, 285, 80, "Reset")) Leave(ResetSticks);
        if (Press(250, 285, 80, "Menu")) OpenPanel();
        var isFirst = !isBreakableLying && !isSolidStanding && !isSolidLying;
        if (Choice(0, 5, 110, isFirst, "Breakable V")) (isBreakableLying, isSolidStanding, isSolidLying) = (false, false, false);
        if (Choice(0, 25, 110, isBreakableLying, "Breakable H")) (isBreakableLying, isSolidStanding, isSolidLying) = (true, false, false);
        if (Choice(0, 45, 110, isSolidStanding, "NonBreakable V")) (isBreakableLying, isSolidStanding, isSolidLying) = (false, true, false);
        if (Choice(0, 65, 110, isSolidLying, "NonBreakable H")) (isBreakableLying, isSolidStanding, isSolidLying) = (false, false, true);
        if (isFirst || isBreakableLying) Field(115, isFirst ? 5 : 25, 20, ref hitsOfSticks, 2);
    }

    public void GenerateStickGrid()
    {
        AddNumbers(InnerGridContainer, InnerGridPosition, NumberDistance);
        foreach (var (row, column) in CellShapes.RectangleShape(RowsOnBoard, ColumnsOnBoard))
        {
            var cell = Add("Prefabs/StickBlock_Editor", InnerGridContainer, CellName("StickBlock", row, column), new Vector3(InnerGridPosition + new Vector2(column, -row) * CellStep, 0));
            if (cell != null) cell.Require("tile").Require<SpriteView>().Sprite = EditorPictures.LookOfCell(OutlineAt(row, column).ToIntOrDefault(0)) is [var tile, ..] ? tile.Name : "";
        }

        ShowSticks(InnerGridContainer, "StickBlock");
    }

    /// <summary>Shows the bars on the cells of a grid.</summary>
    private void ShowSticks(SceneObject grid, string name)
    {
        foreach (var cell in grid.Children)
            foreach (var side in (string[])["stickH", "stickV"])
                if (cell.Find(side) is { } old) old.SetActive(false);
        for (var i = 0; i < StickFirstRows.Count; i++)
        {
            if (grid.Find($"{name}_{StickFirstRows[i]}_{StickFirstColumns[i]}") is not { } cell) continue;
            var isLying = StickSecondRows[i].ToIntOrDefault(-1) > StickFirstRows[i].ToIntOrDefault(-1);
            if (!isLying && StickSecondColumns[i].ToIntOrDefault(-1) <= StickFirstColumns[i].ToIntOrDefault(-1)) continue;
            var bar = cell.Require(isLying ? "stickH" : "stickV");
            bar.Require<SpriteView>().Sprite = !IsStickBreakable[i] ? "stick" : StickHits[i] == "1" ? "stickBreakable1" : "stickBreakable";
            bar.Require("txt_path").Require<TextView>().Text = IsStickBreakable[i] ? StickHits[i] : "";
            bar.SetActive(true);
        }
    }

    /// <summary>Puts a bar of the chosen kind there; the same kind again takes it away.</summary>
    private void ToggleStick(SceneObject cell)
    {
        var isLying = isBreakableLying || isSolidLying;
        var isBreakable = !isSolidStanding && !isSolidLying;
        var parts = cell.Name.Split('_');
        var (row, column) = (parts[1].ToIntOrDefault(0), parts[2].ToIntOrDefault(0));
        if (((isLying ? row : column) + 1) % MostLines == 0) return;
        string[] place = [parts[1], parts[2], Text(isLying ? row + 1 : row), Text(isLying ? column : column + 1)];
        var old = Enumerable.Range(0, StickFirstRows.Count).FirstOrDefault(i => place.SequenceEqual([StickFirstRows[i], StickFirstColumns[i], StickSecondRows[i], StickSecondColumns[i]]), -1);
        var isSame = old >= 0 && IsStickBreakable[old] == isBreakable;
        if (old >= 0) RemoveStick(old);
        if (!isSame)
        {
            foreach (var (texts, text) in StickPlaces.Zip(place)) texts.Add(text);
            IsStickBreakable.Add(isBreakable);
            StickHits.Add(isBreakable ? Text(HitsOfNewStick) : "0");
        }

        ShowSticks(InnerGridContainer, "StickBlock");
    }

    private List<string>[] StickPlaces => [StickFirstRows, StickFirstColumns, StickSecondRows, StickSecondColumns];

    private void RemoveStick(int i)
    {
        foreach (var texts in StickPlaces) texts.RemoveAt(i);
        IsStickBreakable.RemoveAt(i);
        StickHits.RemoveAt(i);
    }

    /// <summary>The open slots stay.</summary>
    private void ResetSticks()
    {
        for (var i = StickFirstRows.Count - 1; i >= 0; i--)
            if (StickFirstRows[i] != "-1") RemoveStick(i);
        ShowSticks(InnerGridContainer, "StickBlock");
    }
}
