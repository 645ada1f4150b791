using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Big-bomb rings turn sweets into specials when their slots are full.</summary>
public sealed class BigBombRings : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBombRing, "bigBombObj", board => ref board.BigBombRings.BigBombRingCount, board => ref board.BigBombRings.bigBombRingText)
            {
                TickDrop = 15,
                IconSize = new(68, 56),
                RocketsSeekShapes = board => board.BigBombRings.BigBombRingCellsToHit,
                Placed = level => level.CountEntries("newRingSizeRow"),
            },
        ],
    };

    /// <summary>What they make of sweets.</summary>
    private List<int> bigBombRingSpecials = [];

    private List<float> bigBombRingSpecialChances = [];

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<Cell>> BigBombRingCells = [], BigBombRingCellsToHit = [];

    public readonly List<Ring> AllBigBombRings = [];

    /// <summary>All that their slots ask for.</summary>
    internal readonly List<int> ColoursInBigBombRings = [];

    public int BigBombRingCount;
    private TextView? bigBombRingText;

    private List<int> bigBombRingRows = [], bigBombRingColumns = [];

    internal Footprints BigBombRingFootprints = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> bigBombRingSizes = [], bigBombRingWidths = [];

    private List<List<int>> bigBombRingColours = [], bigBombRingCounts = [];

    internal void Read(LevelDocument level) => level.ReadChances("newRingggPowerList", ref bigBombRingSpecials, ref bigBombRingSpecialChances, "newRingggPowerProb");

    internal void Place(List<Cell> cells, List<int> colours, List<int> counts)
    {
        BigBombRingCells.Add([.. cells]);
        BigBombRingCellsToHit.Add([.. cells]);
        AllBigBombRings.Add(Board.Rings.Make("bigBomb", cells, colours, counts, _ => "bomb_"));
    }

    internal bool AreOn(Cell cell) => Holds(BigBombRingCells, cell);

    internal void CountFull() => BigBombRingCount++;

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ring in AllBigBombRings)
        {
            if (!ring.IsCompleted || Rings.Find(BigBombRingCells, ring) is not (>= 0 and var i)) continue;
            FreeCells(BigBombRingCells[i], CellCode.Plain);
            var look = ring.FirstCell.Tile.Find(Rings.Look);
            if (look != null) yield return StartRoutine(Burst(look));
            BigBombRingCells[i].Clear();
            BigBombRingCellsToHit[i].Clear();
            NoteCleared();
        }
    }

    private IEnumerator<Wait> Burst(SceneObject ring)
    {
        Trigger(ring, Rings.Cake, "finalBlow");
        yield return Wait.Seconds(1);
        var specials = ring.Require(Rings.Cake).Tag == Rings.SmallCake ? 3 : 5;
        var place = ring.Require(Ring.BombMark).Position;
        ParticleSpawner.ParticlePool.Spawn("cookie_bomb_plate", position: place - new Vector3(0, 0, 2));
        Destroy(ring);
        StartClip(BoardClips.Instance.BigBombFullBreak);

        var targets = Grid.GetPlainSweetCells();
        ShuffleList(targets);
        targets = [.. targets.Take(specials)];
        foreach (var cell in targets)
        {
            var trail = ParticleSpawner.ParticlePool.Spawn("bigBombTrail", position: place - new Vector3(0, 0, 1));
            if (trail == null) continue;
            trail.GetOrAdd<ColourBombTrail>().StartAnimation(trail.Position, cell.Piece!.Position with { Z = trail.Position.Z });
            ParticleSpawner.ParticlePool.Despawn(trail, 1.6f);
        }

        yield return Wait.Seconds(1);
        foreach (var cell in targets) StartRoutine(BecomeSpecial(cell, HiddenSpecial([], bigBombRingSpecials, bigBombRingSpecialChances, 4), byMove: true));
        yield return Wait.Seconds(0.5f);
    }

    internal void ReadPlaces(LevelDocument document)
    {
        bigBombRingRows = document.Ints("newRingBlockX", bigBombRingRows);
        bigBombRingColumns = document.Ints("newRingBlockY", bigBombRingColumns);
        bigBombRingSizes = document.Ints("newRingSizeRow", bigBombRingSizes);
        bigBombRingWidths = document.Ints("newRingSizeCol", bigBombRingWidths);
        bigBombRingColours = document.IntGroups("newRingColourId");
        Rings.AddNew(ColoursInBigBombRings, bigBombRingColours);
        bigBombRingCounts = document.IntGroups("newRingColourCount");
        Read(document);
    }

    internal void FindCells() =>
        BigBombRingFootprints = Footprints.SizedPlaces("newRingBlockX", bigBombRingRows, bigBombRingColumns, bigBombRingSizes, bigBombRingWidths, CoverBigBombRing);

    internal void PlaceAll() => Board.Rings.PlaceAll("newRingBlockX", BigBombRingFootprints, bigBombRingColours, bigBombRingCounts, Place);

    private void CoverBigBombRing(int shape, int i, List<List<int>> rows, List<List<int>> columns) =>
        CellShapes.Cover(CellShapes.Square(shape), bigBombRingRows[i], bigBombRingColumns[i], i, rows, columns);
}
