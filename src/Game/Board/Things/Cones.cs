using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Cones of ice cream cover several cells, each of them under a pane of ice. A hit breaks the pane of its cell. With
/// the last pane the cone is free: it flies to its goal, and its cells take sweets again.
/// </summary>
public sealed class Cones : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Cone, "", board => board.Cones.collectedCones)
            {
                RocketsSeekShapes = board => board.Cones.CellsWithIce,
            },
        ],
    };

    private const string Picture = "cone",
        Ice = "coneIce";

    private readonly List<Cone> conesOnBoard = [];

    private readonly OrderTally collectedCones = new();

    /// <summary>The look of the last cone that the level has placed; null if it has none.</summary>
    internal ConeLook? LastLook { get; private set; }

    // ---- From the level ----

    /// <summary>What each cone looks like that the level places, in the order of their footprints.</summary>
    private List<ConeLook> conesOfLevel = [];

    /// <summary>The cells that cones will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints ConeFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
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
        for (var i = 0; i < ConeFootprints.Count; i++)
            Place(ConeFootprints.CellsOf(i), conesOfLevel[i]);
    }

    /// <summary>The picture for the goal of a level that asks for cones: its last cone.</summary>
    internal static string ConeIcon(LevelDocument document)
    {
        return new ConeLook(Last("coneSizeRow"), Last("coneVariationId")).Icon;

        int Last(string list) => ShapeCode.Read(list, document.Ints(list, []).LastOrDefault());
    }

    // ---- Placing ----

    public void Add(Cone cone) => conesOnBoard.Add(cone);

    internal void Place(List<Cell> cells, ConeLook look)
    {
        Add(new Cone(cells));
        LastLook = look;
        // Row and column of each cell, seen from the first one.
        (int Row, int Column)[] places =
        [
            .. cells.Select(cell => (cell.Row - cells[0].Row, cell.Column - cells[0].Column)),
        ];
        var size = new Vector2(places.Max(cell => cell.Column), places.Max(cell => cell.Row)) + Vector2.One;
        var picture = SpawnLargeThing("cone" + look.PictureEnding, Picture, cells[0], places);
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
        var pane = AddPart(cell.Tile, "GamePlay/" + Ice, Ice, new Vector3(0, 0, -1));
        if (pane == null)
            return;
        var picture = pane.Require<SpriteView>();
        picture.Part = new PicturePart(place / size, (place + Vector2.One) / size);
        picture.Size = new Vector2(Board.CellSize);
    }

    // ---- In play ----

    /// <summary>For each cone, its cells that still have ice.</summary>
    internal IEnumerable<List<Cell>> CellsWithIce => conesOnBoard.Select(cone => cone.CellsWithIce);

    private Cone? ConeOn(Cell cell)
    {
        foreach (var cone in conesOnBoard)
            if (cone.Cells.Contains(cell))
                return cone;
        return null;
    }

    internal bool AreOn(Cell cell) => ConeOn(cell) is not null;

    /// <summary>A cell of a cone that has lost its ice.</summary>
    internal bool IsBare(Cell cell) => ConeOn(cell) is { } cone && !cone.CellsWithIce.Contains(cell);

    /// <summary>Breaks the ice of a cell. A cell without ice stays closed until the whole cone is free.</summary>
    /// <returns>Whether there is a cone on the cell.</returns>
    internal bool Hit(Cell cell)
    {
        if (ConeOn(cell) is not { } cone)
            return false;
        if (cone.CellsWithIce.Remove(cell))
            BreakIce(cone, cell);
        return true;
    }

    private void BreakIce(Cone cone, Cell cell)
    {
        AddPoints(750);
        Destroy(cell.Tile.Find(Ice));
        EffectAt(cell, "ice_blast_1_layer");
        StartClip(GetSound("PopsicleSounds", "Ice_crack_layer_3"), limit: true);
        if (cone.Cells[0].Tile.Find(Picture) is { } picture)
            Shake(picture, 0.4f, 30);
        if (!cone.HasIce)
            collectedCones.Count++;
    }

    /// <summary>Cones without ice leave the board, one after the other.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var cone in conesOnBoard.ToList())
        {
            if (cone.HasIce)
                continue;
            FreeCells(cone.Cells, CellCode.Plain);
            if (cone.Cells[0].Tile.Find(Picture) is { } picture)
                yield return StartRoutine(Board.ConeFlight.FlyToGoal(picture));
            conesOnBoard.Remove(cone);
            NoteCleared();
        }
    }
}
