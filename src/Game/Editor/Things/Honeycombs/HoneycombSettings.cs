using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A honeycomb in the level editor. It covers several cells and collects sweets of one colour.</summary>
public sealed class HoneycombSettings : ShapedObject
{
    public string Colour = EditorLevel.NotSet;

    /// <summary>How many sweets it collects.</summary>
    public string Count = EditorLevel.NotSet;

    internal override (int Row, int Column)[] Cells
    {
        get
        {
            // For shape "3" the game's table has the number of documents, 103.
            var number = ShapePrefix.Add(Shape).ToIntOrDefault(0);
            return HoneycombShapes.Cells.GetValueOrDefault(number, []);
        }
    }

    /// <summary>It hangs on the first of its cells, which need not be the upper left one.</summary>
    internal override void Show(LargeObjectView view)
    {
        if (Cells is not [var first, ..])
            return;
        var shape = TypedText.Text(ShapeNumber);
        var picture = view.SpawnOnCell("shapedHC_" + shape, first.Row, first.Column);
        var colour = Colour.ToIntOrDefault(0);
        var isColour = colour is >= 1 and <= EditorLevel.MaxColours;
        if (picture != null && isColour)
            picture.Require("shape").Require<SpriteView>().Sprite = $"pattern{colour}_{shape}";
    }
}
