namespace Pelloria.Game;

/// <summary>A worm in the level editor. It lies under the sweets. Once it is free, it heals the boss.</summary>
public sealed class WormSettings : ShapedObject
{
    internal override (int Row, int Column)[] Cells => CellShapes.Strip(ShapeNumber);

    /// <summary>Each of its cells shows a part of the picture.</summary>
    internal override void Show(LargeObjectView view)
    {
        foreach (var (part, (row, column)) in view.CellsInside.Index())
        {
            var piece = view.SpawnOnCell("worm" + TypedText.Text(ShapeNumber), row, column);
            if (piece != null)
                piece.Require<BoardSprite>().SpriteId = part;
        }
    }
}
