using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Reads from the level where its <see cref="Cones"/> lie, and lays them there under their ice.</summary>
public sealed class ConePlaces : BoardThing
{
    /// <summary>What each cone looks like that the level places, in the order of their footprints.</summary>
    private List<ConeLook> conesOfLevel = [];

    /// <summary>The cells that cones will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints ConeFootprints { get; private set; } = new();

    /// <summary>The look of the last cone that was placed; null if the level has none.</summary>
    internal ConeLook? LastLook { get; private set; }

    internal void Read(LevelDocument document)
    {
        ConeFootprints = FootprintReader.Read(document, "cone", CellShapes.ConeShape);
        // What holds the scoops of each cone.
        var variations = document
            .GetInts("coneVariationId", [])
            .ConvertAll(variation => ShapeCode.ShapeOrRows("coneVariationId", variation));
        LevelChecks.RequireOneEach("coneVariationId", document.GetInts("coneBlockX", []), variations);
        conesOfLevel = [.. ConeFootprints.Shapes.Zip(variations, (shape, variation) => new ConeLook(shape, variation))];
    }

    internal void PlaceAll()
    {
        foreach (var (cells, look) in ConeFootprints.With(conesOfLevel))
            Place(cells, look);
    }

    /// <summary>The picture for the goal of a level that asks for cones: its last cone.</summary>
    internal static string IconFor(LevelDocument document)
    {
        return new ConeLook(Last("coneSizeRow"), Last("coneVariationId")).Icon;

        int Last(string list) => ShapeCode.ShapeOrRows(list, document.GetInts(list, []).LastOrDefault());
    }

    internal void Place(List<Cell> cells, ConeLook look)
    {
        Board.Cones.Add(new Cone(cells));
        LastLook = look;

        // The edge of the board may have cut off some cells, so the size follows from those that are there.
        var first = cells[0];
        (int Row, int Column)[] shape = [.. cells.Select(cell => (cell.Row - first.Row, cell.Column - first.Column))];
        var rows = shape.Max(cell => cell.Row) + 1;
        var columns = shape.Max(cell => cell.Column) + 1;

        var picture = SpawnLargeThing("cone" + look.PictureEnding, Cones.Picture, first, shape);
        if (picture != null)
            picture.LocalScale = new Vector3(new Vector2(ScaleFor(Math.Min(rows, columns))), 1);
        foreach (var cell in cells)
            PlaceIce(cell, first, size: new Vector2(columns, rows));
    }

    /// <param name="shorterSide">Of the cone, in cells.</param>
    private static float ScaleFor(int shorterSide)
    {
        const float cellsOfPicture = 2;
        // In its full size, the foot of the cone would show below the ice.
        const float margin = 0.94f;
        return shorterSide / cellsOfPicture * margin;
    }

    /// <summary>One picture of ice lies over the whole cone; each cell has its part of it.</summary>
    /// <param name="first">The upper left cell of the cone.</param>
    /// <param name="size">Of the cone, in cells.</param>
    private static void PlaceIce(Cell cell, Cell first, Vector2 size)
    {
        var pane = AddPart(cell.Tile, "GamePlay/" + Cones.Ice, Cones.Ice, new Vector3(0, 0, -1));
        if (pane == null)
            return;
        var place = new Vector2(cell.Column - first.Column, cell.Row - first.Row);
        var picture = pane.Require<SpriteView>();
        picture.Part = new PicturePart(place / size, (place + Vector2.One) / size);
        picture.Size = new Vector2(Board.CellSize);
    }
}
