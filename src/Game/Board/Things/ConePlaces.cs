using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Reads from the level where its <see cref="Cones"/> lie, and lays them there under their ice.</summary>
public sealed class ConePlaces : ThingOnBoard
{
    /// <summary>What each cone looks like that the level places, in the order of their footprints.</summary>
    private List<ConeLook> conesOfLevel = [];

    /// <summary>The cells that cones will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints ConeFootprints { get; private set; } = new();

    internal void Read(LevelDocument document)
    {
        ConeFootprints = Footprints.Read(document, "cone", CellShapes.ConeShape);
        var variations = document
            .Ints("coneVariationId", [])
            .ConvertAll(variation => ShapeCode.Read("coneVariationId", variation));
        LevelChecks.RequireOneEach("coneVariationId", document.Ints("coneBlockX", []), variations);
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

        int Last(string list) => ShapeCode.Read(list, document.Ints(list, []).LastOrDefault());
    }

    /// <summary>The look of the last cone that the level has placed; null if it has none.</summary>
    internal ConeLook? LastLook { get; private set; }

    internal void Place(List<Cell> cells, ConeLook look)
    {
        Board.Cones.Add(new Cone(cells));
        LastLook = look;
        // Where each cell lies, seen from the first one. As a vector, the column comes first.
        (int Row, int Column)[] places =
        [
            .. cells.Select(cell => (cell.Row - cells[0].Row, cell.Column - cells[0].Column)),
        ];
        var size = new Vector2(places.Max(cell => cell.Column), places.Max(cell => cell.Row)) + Vector2.One;
        var picture = SpawnLargeThing("cone" + look.PictureEnding, Cones.Picture, cells[0], places);
        if (picture != null)
            picture.LocalScale = new Vector3(new Vector2(ScaleFor(size)), 1);
        for (var i = 0; i < cells.Count; i++)
            LayIce(cells[i], new Vector2(places[i].Column, places[i].Row), size);
    }

    /// <param name="size">Columns and rows of the cone.</param>
    private static float ScaleFor(Vector2 size)
    {
        const float cellsOfPicture = 2;
        // In its full size, the foot of the cone would show below the ice.
        const float margin = 0.94f;
        return MathF.Min(size.X, size.Y) / cellsOfPicture * margin;
    }

    /// <summary>One picture of ice lies over the whole cone; each cell has its part of it.</summary>
    private void LayIce(Cell cell, Vector2 place, Vector2 size)
    {
        var pane = AddPart(cell.Tile, "GamePlay/" + Cones.Ice, Cones.Ice, new Vector3(0, 0, -1));
        if (pane == null)
            return;
        var picture = pane.Require<SpriteView>();
        picture.Part = new PicturePart(place / size, (place + Vector2.One) / size);
        picture.Size = new Vector2(Board.CellSize);
    }
}
