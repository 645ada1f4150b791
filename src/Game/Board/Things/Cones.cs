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
                RocketsSeekShapes = board => board.Cones.ConeCellsToHit,
            },
        ],
    };

    private const string Look = "cone",
        Ice = "coneIce";

    /// <summary>What each cone of the level looks like, also of those that have left.</summary>
    public readonly List<Cone> AllCones = [];

    /// <summary>
    /// All cells of each cone in <see cref="AllCones"/>, the upper left one first. The list of a cone that has left is
    /// empty.
    /// </summary>
    public readonly List<List<Cell>> ConeCells = [];

    /// <summary>
    /// Those cells of each cone that still have ice. Without any, the cone leaves with the next fall.
    /// </summary>
    public readonly List<List<Cell>> ConeCellsToHit = [];

    private readonly OrderTally collectedCones = new();

    internal void Place(List<Cell> cells, Cone look)
    {
        ConeCells.Add([.. cells]);
        ConeCellsToHit.Add([.. cells]);
        AllCones.Add(look);
        // Row and column of each cell, seen from the first one.
        (int Row, int Column)[] places =
        [
            .. cells.Select(cell => (cell.Row - cells[0].Row, cell.Column - cells[0].Column)),
        ];
        var size = new Vector2(places.Max(cell => cell.Column), places.Max(cell => cell.Row)) + Vector2.One;
        var cone = SpawnLargeThing("cone" + look.PictureEnding, Look, cells[0], places);
        if (cone != null)
            cone.LocalScale = new Vector3(new Vector2(ScaleFor(size)), 1);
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

    internal bool AreOn(Cell cell) => Holds(ConeCells, cell);

    /// <summary>A cell of a cone that has lost its ice.</summary>
    internal bool IsBare(Cell cell) =>
        GroupOf(ConeCells, cell) is >= 0 and var cone && !ConeCellsToHit[cone].Contains(cell);

    /// <summary>Breaks the ice of a cell. A cell without ice stays closed until the whole cone is free.</summary>
    /// <returns>Whether there is a cone on the cell.</returns>
    internal bool Hit(Cell cell)
    {
        if (GroupOf(ConeCells, cell) is not (>= 0 and var cone))
            return false;
        if (ConeCellsToHit[cone].Remove(cell))
            BreakIce(cone, cell);
        return true;
    }

    private void BreakIce(int cone, Cell cell)
    {
        AddPoints(750);
        Destroy(cell.Tile.Find(Ice));
        EffectAt(cell, "ice_blast_1_layer");
        StartClip(GetSound("PopsicleSounds", "Ice_crack_layer_3"), limit: true);
        if (ConeCells[cone][0].Tile.Find(Look) is { } look)
            Shake(look, 0.4f, 30);
        if (ConeCellsToHit[cone].Count == 0)
            collectedCones.Count++;
    }

    /// <summary>Cones without ice leave the board, one after the other.</summary>
    internal IEnumerator<Wait> Collect()
    {
        for (var i = 0; i < AllCones.Count; i++)
        {
            if (ConeCells[i] is not [var first, ..] cells || ConeCellsToHit[i].Count > 0)
                continue;
            FreeCells(cells, CellCode.Plain);
            if (first.Tile.Find(Look) is { } cone)
                yield return StartRoutine(Send(cone));
            cells.Clear();
            NoteCleared();
        }
    }

    private IEnumerator<Wait> Send(SceneObject cone)
    {
        var flying = cone.Require("ConeObjective");
        flying.SetParent(Object);
        flying.SetActive(true);
        flying.SetLayer(FlightLayer, withChildren: true);
        flying.Position -= new Vector3(0, 0, 0.1f);
        Destroy(cone);
        flying.DoScale(flying.LocalScale.X * 1.3f, 0.5f).SetEase(Ease.OutBack);
        yield return Wait.Seconds(1);
        flying.DoScale(0.4f, 0.5f).SetEase(Ease.Linear);
        if (IconOf(OrderId.Cone) is not { } icon)
            Destroy(flying, 0.5f);
        else
        {
            var end = (icon.Position + Vector3.UnitY) with { Z = flying.Position.Z };
            GoalFlights.SendToGoal(flying, icon, [flying.Position, end], 0.5f, Ease.Linear, landed =>
                StartRoutine(CollectCone(landed))
            );
        }
    }

    /// <summary>The row shows the cone that has come.</summary>
    private IEnumerator<Wait> CollectCone(FlightArrival arrival)
    {
        yield return Wait.Seconds(0.2f);
        yield return StartRoutine(Board.DropOntoGoal(arrival));
    }

    // ---- From the level ----

    /// <summary>What each cone looks like that the level places, in the order of their footprints.</summary>
    private List<Cone> conesOfLevel = [];

    /// <summary>The cells that cones will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints ConeFootprints { get; private set; } = new();

    internal void ReadPlaces(LevelDocument document)
    {
        ConeFootprints = Footprints.Read(document, "cone", CellShapes.ConeShape, out var shapes);
        var variations = Footprints.ReadNumbers("coneVariationId", document.Ints("coneVariationId", []));
        LevelReader.RequireOneEach("coneVariationId", document.Ints("coneBlockX", []), variations);
        conesOfLevel = [.. shapes.Zip(variations, (shape, variation) => new Cone(shape, variation))];
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < ConeFootprints.Count; i++)
            Place(Footprints.CellsOf(ConeFootprints, i), conesOfLevel[i]);
    }

    /// <summary>The picture for the goal of a level that asks for cones: its last cone.</summary>
    internal static string ConeIcon(LevelDocument document)
    {
        return new Cone(Last("coneSizeRow"), Last("coneVariationId")).Icon;

        int Last(string list) => Footprints.ReadNumber(list, document.Ints(list, []).LastOrDefault());
    }
}
