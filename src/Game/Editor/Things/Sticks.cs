using System.Numerics;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Bars between two cells. The upper or left cell shows the bar.</summary>
public abstract partial class EditorLevel
{
    public readonly List<string> stickBlock1RowId = Of(50, "-1"), stickBlock1ColId = Of(50, "-1"), stickBlock2RowId = Of(50, "-1"), stickBlock2ColId = Of(50, "-1");
    public readonly List<bool> isStickBreakable = Of(50, entry: false);
    public readonly List<string> stickBreakCount = [.. Of(26, "1"), .. Of(24, "-1")];
}

internal sealed partial class DocumentWriter
{
    private void WriteSticks()
    {
        for (var i = 0; i < level.stickBlock1RowId.Count; i++)
        {
            string[] places = [level.stickBlock1RowId[i], level.stickBlock1ColId[i], level.stickBlock2RowId[i], level.stickBlock2ColId[i]];
            var numbers = Array.ConvertAll(places, place => place.TryParseInt(-1));
            if (Array.Exists(numbers, number => number < 0) || Math.Max(numbers[0], numbers[2]) >= Rows || Math.Max(numbers[1], numbers[3]) >= Columns) continue;
            var stick = new XElement("Stick", new XElement("Block1Row", places[0]), new XElement("Block1Col", places[1]), new XElement("Block2Row", places[2]),
                new XElement("Block2Col", places[3]), new XElement("IsBreakable", Text(level.isStickBreakable[i])));
            if (level.isStickBreakable[i]) stick.Add(new XElement("Count", level.stickBreakCount[i]));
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
            level.stickBlock1RowId.Add(stick.Text("Block1Row"));
            level.stickBlock1ColId.Add(stick.Text("Block1Col"));
            level.stickBlock2RowId.Add(stick.Text("Block2Row"));
            level.stickBlock2ColId.Add(stick.Text("Block2Col"));
            level.isStickBreakable.Add(stick.Bool("IsBreakable"));
            level.stickBreakCount.Add(stick.Text("Count", "0"));
        }
    }
}

public sealed partial class GameEditor
{
    private bool breakH, NonbreakV, NonbreakH;

    /// <summary>As it stands in the field, which may be empty while another number is typed.</summary>
    private string hitsOfSticks = "1";

    private int breakCountForStick => Math.Max(hitsOfSticks.TryParseInt(1), 1);

    private void StickWindow()
    {
        if (Press(150, 285, 80, "Reset")) Leave(ResetSticks);
        if (Press(250, 285, 80, "Menu")) OpenPanel();
        var isFirst = !breakH && !NonbreakV && !NonbreakH;
        if (Choice(0, 5, 110, isFirst, "Breakable V")) (breakH, NonbreakV, NonbreakH) = (false, false, false);
        if (Choice(0, 25, 110, breakH, "Breakable H")) (breakH, NonbreakV, NonbreakH) = (true, false, false);
        if (Choice(0, 45, 110, NonbreakV, "NonBreakable V")) (breakH, NonbreakV, NonbreakH) = (false, true, false);
        if (Choice(0, 65, 110, NonbreakH, "NonBreakable H")) (breakH, NonbreakV, NonbreakH) = (false, false, true);
        if (isFirst || breakH) Field(115, isFirst ? 5 : 25, 20, ref hitsOfSticks, 2);
    }

    public void GenerateStickGrid()
    {
        AddNumbers(InnerGridContainer, InnerBlockPosition, NumberDistance);
        foreach (var (row, column) in CellShapes.Block(CurrentAddedRow, CurrentAddedColumn))
        {
            var cell = Add("Prefabs/StickBlock_Editor", InnerGridContainer, CellName("StickBlock", row, column), new Vector3(InnerBlockPosition + new Vector2(column, -row) * CellStep, 0));
            if (cell != null) cell.Require("tile").Require<SpriteView>().Sprite = EditorPictures.LookOfCell(OutlineAt(row, column).TryParseInt(0)) is [var tile, ..] ? tile.Name : "";
        }

        ShowSticks(InnerGridContainer, "StickBlock");
    }

    /// <summary>Shows the bars on the cells of a grid.</summary>
    private void ShowSticks(SceneObject grid, string name)
    {
        foreach (var cell in grid.Children)
            foreach (var side in (string[])["stickH", "stickV"])
                if (cell.Find(side) is { } old) old.SetActive(false);
        for (var i = 0; i < stickBlock1RowId.Count; i++)
        {
            if (grid.Find($"{name}_{stickBlock1RowId[i]}_{stickBlock1ColId[i]}") is not { } cell) continue;
            var isLying = stickBlock2RowId[i].TryParseInt(-1) > stickBlock1RowId[i].TryParseInt(-1);
            if (!isLying && stickBlock2ColId[i].TryParseInt(-1) <= stickBlock1ColId[i].TryParseInt(-1)) continue;
            var bar = cell.Require(isLying ? "stickH" : "stickV");
            bar.Require<SpriteView>().Sprite = !isStickBreakable[i] ? "stick" : stickBreakCount[i] == "1" ? "stickBreakable1" : "stickBreakable";
            bar.Require("txt_path").Require<TextView>().Text = isStickBreakable[i] ? stickBreakCount[i] : "";
            bar.SetActive(true);
        }
    }

    /// <summary>Puts a bar of the chosen kind there; the same kind again takes it away.</summary>
    private void ToggleStick(SceneObject cell)
    {
        var isLying = breakH || NonbreakH;
        var isBreakable = !NonbreakV && !NonbreakH;
        var parts = cell.Name.Split('_');
        var (row, column) = (parts[1].TryParseInt(0), parts[2].TryParseInt(0));
        if (((isLying ? row : column) + 1) % MostLines == 0) return;
        string[] place = [parts[1], parts[2], Text(isLying ? row + 1 : row), Text(isLying ? column : column + 1)];
        var old = Enumerable.Range(0, stickBlock1RowId.Count).FirstOrDefault(i => place.SequenceEqual([stickBlock1RowId[i], stickBlock1ColId[i], stickBlock2RowId[i], stickBlock2ColId[i]]), -1);
        var isSame = old >= 0 && isStickBreakable[old] == isBreakable;
        if (old >= 0) RemoveStick(old);
        if (!isSame)
        {
            foreach (var (texts, text) in StickPlaces.Zip(place)) texts.Add(text);
            isStickBreakable.Add(isBreakable);
            stickBreakCount.Add(isBreakable ? Text(breakCountForStick) : "0");
        }

        ShowSticks(InnerGridContainer, "StickBlock");
    }

    private List<string>[] StickPlaces => [stickBlock1RowId, stickBlock1ColId, stickBlock2RowId, stickBlock2ColId];

    private void RemoveStick(int i)
    {
        foreach (var texts in StickPlaces) texts.RemoveAt(i);
        isStickBreakable.RemoveAt(i);
        stickBreakCount.RemoveAt(i);
    }

    /// <summary>The open slots stay.</summary>
    private void ResetSticks()
    {
        for (var i = stickBlock1RowId.Count - 1; i >= 0; i--)
            if (stickBlock1RowId[i] != "-1") RemoveStick(i);
        ShowSticks(InnerGridContainer, "StickBlock");
    }
}
