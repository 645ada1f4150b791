using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Cones of ice cream that cover several cells, each under a pane of ice. With the last pane the cone is free.</summary>
public sealed class Cones : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.Cone, "", board => ref board.Cones.coneCount, board => ref board.Cones.coneText)
            {
                RocketsSeekShapes = board => board.Cones.ConeCellsToHit,
            },
        ],
    };

    private const string Look = "cone", Ice = "coneIce";

    /// <summary>All cells of each cone, and those of them that still have ice.</summary>
    public readonly List<List<Cell>> ConeCells = [], ConeCellsToHit = [];

    public readonly List<Cone> AllCones = [];
    private int coneCount;
    private TextView? coneText;

    private List<int> coneRows = [], coneColumns = [];

    internal Footprints ConeFootprints = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> coneSizes = [], coneWidths = [], coneVariations = [];

    internal void Place(List<Cell> cells, int shape, int variation)
    {
        ConeCells.Add([.. cells]);
        ConeCellsToHit.Add([.. cells]);
        AllCones.Add(new Cone(shape, variation, cells[0]));
        (int Row, int Column)[] seen = [.. cells.Select(cell => (cell.Row - cells[0].Row, cell.Column - cells[0].Column))];
        var size = new Vector2(seen.Max(cell => cell.Column), seen.Max(cell => cell.Row)) + Vector2.One;
        var cone = SpawnLargeThing("cone" + Cone.LookOf(shape, variation), Look, cells[0], seen);
        // Drawn two cells wide, and a little smaller: its foot would show below the ice.
        if (cone != null) cone.LocalScale = new Vector3(new Vector2(MathF.Min(size.X, size.Y) / 2 * 0.94f), 1);
        for (var i = 0; i < cells.Count; i++)
        {
            var pane = AddPart(cells[i].Tile, "GamePlay/" + Ice, Ice, new Vector3(0, 0, -1));
            if (pane == null) continue;
            var from = new Vector2(seen[i].Column, seen[i].Row);
            var picture = pane.Require<SpriteView>();
            (picture.Part, picture.Size) = (new PicturePart(from / size, (from + Vector2.One) / size), new Vector2(Board.CellSize));
        }
    }

    internal bool AreOn(Cell cell) => Holds(ConeCells, cell);

    /// <summary>A cell of a cone that has lost its ice.</summary>
    internal bool IsBare(Cell cell) => GroupOf(ConeCells, cell) is >= 0 and var cone && !ConeCellsToHit[cone].Contains(cell);

    /// <summary>Each cell counts once; a second hit does not open it.</summary>
    /// <returns>Whether there is one on the cell.</returns>
    internal bool Hit(Cell cell)
    {
        if (GroupOf(ConeCells, cell) is not (>= 0 and var cone)) return false;
        if (ConeCellsToHit[cone].Remove(cell)) BreakIce(cone, cell);
        return true;
    }

    private void BreakIce(int cone, Cell cell)
    {
        AddPoints(750);
        Destroy(cell.Tile.Find(Ice));
        EffectAt(cell, "ice_blast_1_layer");
        StartClip(GetSound("PopsicleSounds", "Ice_crack_layer_3"), limit: true);
        if (AllCones[cone].FirstCell.Tile.Find(Look) is { } look) Shake(look, 0.4f, 30);
        if (ConeCellsToHit[cone].Count > 0) return;
        AllCones[cone].IsCompleted = true;
        coneCount++;
    }

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        for (var i = 0; i < AllCones.Count; i++)
        {
            if (!AllCones[i].IsCompleted || ConeCells[i].Count == 0) continue;
            FreeCells(ConeCells[i], CellCode.Plain);
            if (AllCones[i].FirstCell.Tile.Find(Look) is { } cone) yield return StartRoutine(Send(cone));
            ConeCells[i].Clear();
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
        if (IconOf(OrderId.Cone) is not { } icon) Destroy(flying, 0.5f);
        else
        {
            var end = (icon.Position + Vector3.UnitY) with { Z = flying.Position.Z };
            SendToGoal(flying, icon, [flying.Position, end], 0.5f, Ease.Linear, landed => StartRoutine(CollectCone(landed)));
        }
    }

    /// <summary>The row shows the cone that has come.</summary>
    private IEnumerator<Wait> CollectCone(FlightArrival arrival)
    {
        yield return Wait.Seconds(0.2f);
        yield return StartRoutine(Board.DropOntoGoal(arrival));
    }

    internal void ReadPlaces(LevelDocument document)
    {
        coneRows = document.Ints("coneBlockX", coneRows);
        coneColumns = document.Ints("coneBlockY", coneColumns);
        coneSizes = document.Ints("coneSizeRow", coneSizes);
        coneWidths = document.Ints("coneSizeCol", coneWidths);
        coneVariations = document.Ints("coneVariationId", coneVariations);
    }

    internal void FindCells() => ConeFootprints = Footprints.SizedPlaces("coneBlockX", coneRows, coneColumns, coneSizes, coneWidths, CoverCone);

    private void CoverCone(int shape, int i, List<List<int>> rows, List<List<int>> columns)
    {
        LevelReader.RequireOneEach("coneVariationId", coneRows, coneVariations);
        if (coneVariations[i] >= Footprints.FirstShape) coneVariations[i] = Footprints.ShapeNumber("coneVariationId", coneVariations[i]);
        CellShapes.Cover(CellShapes.ConeShape(shape), coneRows[i], coneColumns[i], i, rows, columns);
    }

    internal void PlaceAll()
    {
        for (var i = 0; i < ConeFootprints.Count; i++) Place(Footprints.CellsOf(ConeFootprints, i), coneSizes[i], coneVariations[i]);
    }

    /// <summary>Cone orders show the last cone.</summary>
    internal static string ConeIcon(LevelDocument document)
    {
        return "Delicious" + Cone.LookOf(Last("coneSizeRow"), Last("coneVariationId"));

        int Last(string list) => document.Ints(list, []).LastOrDefault() is var number && number >= Footprints.FirstShape ? Footprints.ShapeNumber(list, number) : number;
    }
}

/// <summary>A cone on the board.</summary>
public sealed class Cone(int shape, int variation, Cell firstCell)
{
    private const int Shapes = 4, Variations = 2;

    public int Shape = shape, Variation = variation;
    public Cell FirstCell = firstCell;
    public bool IsCompleted;

    /// <summary>How the pictures of a cone are called; numbers without one of their own begin anew.</summary>
    public static string LookOf(int shape, int variation)
    {
        shape = (Math.Max(shape, 1) - 1) % Shapes + 1;
        return string.Create(CultureInfo.InvariantCulture, $"{shape}_{(Math.Max(variation, 1) - 1) % VariationsOf(shape) + 1}");
    }

    /// <summary>The two wider ones come in twice as many flavours.</summary>
    public static int VariationsOf(int shape) => shape is 2 or 3 ? 2 * Variations : Variations;
}
