using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A honeycomb in the level editor. It covers several cells and collects sweets of one colour.</summary>
public sealed class HoneycombSettings : ShapedObject
{
    public string Colour = EditorLevel.NotSet;

    /// <summary>How many sweets it collects.</summary>
    public string Count = EditorLevel.NotSet;

    /// <summary>The game knows shape 3 as 103, as documents write it.</summary>
    internal override (int Row, int Column)[] Cells =>
        HoneycombShapes.Cells.GetValueOrDefault(ShapeMark.Add(Shape).ToIntOrDefault(0), []);

    /// <summary>It hangs on the first of its cells, which need not be the upper left one.</summary>
    internal override void Show(LargeObjectView view)
    {
        if (Cells is not [var first, ..])
            return;
        var shape = TypedText.Text(ShapeNumber);
        var picture = view.PutOnCell("shapedHC_" + shape, first.Row, first.Column);
        if (picture != null && Colour.ToIntOrDefault(0) is >= 1 and <= EditorLevel.Colours and var colour)
            picture.Require("shape").Require<SpriteView>().Sprite = $"pattern{colour}_{shape}";
    }
}
