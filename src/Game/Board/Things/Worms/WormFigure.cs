using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows <see cref="Worms"/> on their cells, piece by piece. Each lies in a <see cref="WormTube"/>. Levels name the
/// shape of a worm by its number.
/// </summary>
internal static class WormFigure
{
    /// <summary>
    /// Below the tile of each of its cells: the piece of the worm that lies there. Its tag is the worm's shape.
    /// </summary>
    private const string PartOfWorm = "worms";

    /// <summary>Shapes. Small worms have two cells, the others three.</summary>
    internal const int VerticalWorm = 1,
        SmallVerticalWorm = 2,
        HorizontalWorm = 3,
        SmallHorizontalWorm = 4;

    /// <param name="shape">One of the four shapes, or the rows of a rectangle. A worm that is longer or shorter than
    /// that shape gets no tube.</param>
    internal static void Place(List<Cell> cells, int shape)
    {
        for (var place = 0; place < cells.Count; place++)
        {
            var cell = cells[place];
            WormTube.ShowTube(cell.Jelly!, shape, place, cells.Count);
            PlaceWormPart(cell, shape, place);
        }
    }

    /// <param name="place">Of the cell in the worm, from 0 on. The head is on the first one.</param>
    private static void PlaceWormPart(Cell cell, int shape, int place)
    {
        var template = "Prefabs/GamePlay/worm" + FormatNumber(shape);
        var piece = AddPart(cell.Tile, template, PartOfWorm, new Vector3(0, 0, -0.001f));
        if (piece == null)
            return;
        piece.Tag = FormatNumber(shape);
        piece.Require<BoardSprite>().SpriteId = place;
        if (place > 0)
            return;
        var eyes = AddPart(piece, "Prefabs/GamePlay/wormEyes", "eyes", Vector3.Zero);
        if (eyes != null)
            eyes.LocalAngle = shape is HorizontalWorm or SmallHorizontalWorm ? 90 : 0;
    }

    // ---- Later ----

    /// <summary>Whether the worm on the cell has three cells.</summary>
    internal static bool IsLargeOn(Cell cell) =>
        cell.Tile.Find(PartOfWorm) is { } piece && piece.TagNumber() is VerticalWorm or HorizontalWorm;

    internal static void RemoveFrom(Cell cell) => EngineObject.Destroy(cell.Tile.Find(PartOfWorm));

    /// <summary>The glass has broken: the worm is drawn over the jelly layer, where its glass has been.</summary>
    internal static void ShowAboveJelly(Cell cell)
    {
        const int aboveJelly = -4;
        if (cell.Tile.Find(PartOfWorm) is { } worm)
            worm.Require<BoardSprite>().SortingOrder = aboveJelly;
    }
}
