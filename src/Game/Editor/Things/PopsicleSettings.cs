using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A popsicle in the level editor. It lies in ice over several cells.</summary>
public sealed class PopsicleSettings : LargeObject
{
    /// <summary>The number of a size and a look, see <see cref="PopsicleShapes"/>.</summary>
    public string Shape = EditorLevel.NotSet;

    /// <summary>How many layers the ice has. A hit on any of its cells takes one off the whole.</summary>
    public string IceLayers = EditorLevel.NotSet;

    internal int ShapeNumber => Shape.ToIntOrDefault(0);

    internal override (int Row, int Column)[] Cells => PopsicleShapes.CellsOf(ShapeNumber);

    internal override void Show(LargeObjectView view)
    {
        // The picture is drawn for a popsicle of four cells.
        const float drawnLength = 4;
        var shown = view.SpawnInMiddle("popsicle" + PopsicleShapes.SizeNameOf(ShapeNumber));
        if (shown == null)
            return;
        var length = Cells.Max(cell => Math.Max(cell.Row, cell.Column)) + 1;
        var picture = shown.Require("root/popsicle");
        picture.Require<SpriteView>().Sprite = PopsicleShapes.PictureOf(ShapeNumber);
        var scale = length / drawnLength;
        picture.LocalScale = new Vector3(scale, scale, 1);
    }
}
