using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Big-bomb rings turn sweets into specials when their slots are full.</summary>
public sealed class BigBombRings : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBombRing, "bigBombObj", board => ref board.BigBombRings.newringggCounter, board => ref board.BigBombRings.newringggTxt)
            {
                TickDrop = 15,
                IconSize = new(68, 56),
                RocketsSeekShapes = board => board.BigBombRings.newringggBlocksList,
                Placed = level => level.CountEntries("newRingSizeRow"),
            },
        ],
    };

    /// <summary>What they make of sweets.</summary>
    private List<int> newRingggPowersList = [];

    private List<float> newRingggPowersProb = [];

    /// <summary>The cells of each, empty once it has left. Both lists hold the same.</summary>
    public readonly List<List<BlockManager>> newringggBlocks = [], newringggBlocksList = [];

    public readonly List<RingggManager> newgroupOfRinggg = [];

    /// <summary>All that their slots ask for.</summary>
    internal readonly List<int> newringggColours = [];

    public int newringggCounter;
    private TextView? newringggTxt;

    private List<int> newringggX = [], newringggY = [];

    internal Footprints newRingCells = new(0);

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> newRingSizes = [], newRingWidths = [];

    private List<List<int>> newRingColours = [], newRingCounts = [];

    internal void Read(LevelDocument level) => level.ReadChances("newRingggPowerList", ref newRingggPowersList, ref newRingggPowersProb, "newRingggPowerProb");

    internal void Place(List<BlockManager> cells, List<int> colours, List<int> counts)
    {
        newringggBlocks.Add([.. cells]);
        newringggBlocksList.Add([.. cells]);
        newgroupOfRinggg.Add(Board.Rings.Make("bigBomb", cells, colours, counts, _ => "bomb_"));
    }

    internal bool AreOn(BlockManager cell) => Holds(newringggBlocks, cell);

    internal void CountFull() => newringggCounter++;

    /// <summary>Those that have become free leave the board.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ring in newgroupOfRinggg)
        {
            if (!ring.IsCompleted || Rings.Find(newringggBlocks, ring) is not (>= 0 and var i)) continue;
            FreeCells(newringggBlocks[i], CellCode.Plain);
            var look = ring._RingBlock._Block.Find(Rings.Look);
            if (look != null) yield return StartRoutine(Burst(look));
            newringggBlocks[i].Clear();
            newringggBlocksList[i].Clear();
            NoteCleared();
        }
    }

    private IEnumerator<Wait> Burst(SceneObject ring)
    {
        Trigger(ring, Rings.Cake, "finalBlow");
        yield return Wait.Seconds(1);
        var specials = ring.Require(Rings.Cake).Tag == Rings.SmallCake ? 3 : 5;
        var place = ring.Require(RingggManager.BombMark).Position;
        ParticleSpawner.ParticlePool.Spawn("cookie_bomb_plate", position: place - new Vector3(0, 0, 2));
        Destroy(ring);
        StartClip(GamePlaySounds.instance.bigBombFullBreak);

        var targets = Grid.GetNormalBlocks();
        ShuffleGenericList(targets);
        targets = [.. targets.Take(specials)];
        foreach (var cell in targets)
        {
            var trail = ParticleSpawner.ParticlePool.Spawn("bigBombTrail", position: place - new Vector3(0, 0, 1));
            if (trail == null) continue;
            trail.GetOrAdd<SlerpTest1>().startAnimation(trail.Position, cell._Candy!.Position with { Z = trail.Position.Z });
            ParticleSpawner.ParticlePool.Despawn(trail, 1.6f);
        }

        yield return Wait.Seconds(1);
        foreach (var cell in targets) StartRoutine(BecomeSpecial(cell, HiddenPower([], newRingggPowersList, newRingggPowersProb, 4), byMove: true));
        yield return Wait.Seconds(0.5f);
    }

    internal void ReadPlaces(LevelDocument document)
    {
        newringggX = document.Ints("newRingBlockX", newringggX);
        newringggY = document.Ints("newRingBlockY", newringggY);
        newRingSizes = document.Ints("newRingSizeRow", newRingSizes);
        newRingWidths = document.Ints("newRingSizeCol", newRingWidths);
        newRingColours = document.IntGroups("newRingColourId");
        Rings.AddNew(newringggColours, newRingColours);
        newRingCounts = document.IntGroups("newRingColourCount");
        Read(document);
    }

    internal void FindCells() =>
        newRingCells = Footprints.SizedPlaces("newRingBlockX", newringggX, newringggY, newRingSizes, newRingWidths, newCustomRinggg);

    internal void PlaceAll() => Board.Rings.PlaceAll("newRingBlockX", newRingCells, newRingColours, newRingCounts, Place);

    private void newCustomRinggg(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        CellShapes.Cover(CellShapes.Square(shapeId), newringggX[i], newringggY[i], i, rows, cols);
}
