using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the sticks of a level on the cells of a grid in the level editor.</summary>
internal static class StickPictures
{
    /// <summary>The parts of a cell that show a stick along its lower edge, and along its right one.</summary>
    private const string Horizontal = "stickH",
        Vertical = "stickV";

    internal static void Show(List<StickSettings> sticks, CellGrid grid)
    {
        foreach (var cell in grid.Container.Children)
        {
            cell.ShowPart(Horizontal, false);
            cell.ShowPart(Vertical, false);
        }

        foreach (var stick in sticks)
            if (grid.Find(stick.First.Row, stick.First.Column) is { } cell)
                Show(stick, cell);
    }

    private static void Show(StickSettings stick, SceneObject cell)
    {
        // A stick below its first cell lies, and one to the right of it stands.
        var isHorizontal = stick.Second.Row > stick.First.Row;
        var isVertical = stick.Second.Column > stick.First.Column;
        if (!isHorizontal && !isVertical)
            return;
        var bar = cell.Require(isHorizontal ? Horizontal : Vertical);
        bar.Require<SpriteView>().Sprite = PictureOf(stick);
        bar.Require("txt_path").Require<TextView>().Text = stick.IsBreakable ? stick.Hits : "";
        bar.SetActive(true);
    }

    private static string PictureOf(StickSettings stick)
    {
        if (!stick.IsBreakable)
            return "stick";
        var breaksAtOnce = stick.Hits == "1";
        return breaksAtOnce ? "stickBreakable1" : "stickBreakable";
    }
}
