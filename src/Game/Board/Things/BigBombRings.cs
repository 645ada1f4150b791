using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Big-bomb rings are bombs that lie on two by two or three by three cells. They go off once every slot on them has got
/// the sweets that it asks for, free their cells and turn plain sweets of the board into specials. <see cref="Ring"/>
/// keeps count of the slots.
/// </summary>
public sealed class BigBombRings : ThingOnBoard
{
    /// <summary>They are no pieces, so the board knows only the order that asks for them.</summary>
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBombRing, "bigBombObj", board => board.BigBombRings.collectedBigBombRings)
            {
                TickDrop = 15,
                IconSize = new(68, 56),
                RocketsSeekShapes = board => board.BigBombRings.BigBombRingCells,
                Placed = level => level.CountEntries("newRingSizeRow"),
            },
        ],
    };

    /// <summary>How many sweets a bomb turns into specials.</summary>
    private const int SpecialsOfSmall = 3,
        SpecialsOfLarge = 5;

    /// <summary>
    /// Bombs make the first so many kinds of <see cref="SpecialType"/>, unless the level names others.
    /// </summary>
    private const int UsualKinds = 4;

    // ---- From the level ----

    /// <summary>The specials that the bombs of this level make. Without any, they make the usual kinds.</summary>
    private List<Choice> bigBombRingSpecials = [];

    /// <summary>What the slots of the rings ask for.</summary>
    private RingSlotsOfLevel slotsOfLevel = new([], []);

    /// <summary>The cells that rings will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BigBombRingFootprints { get; private set; } = new();

    // ---- On the board ----

    /// <summary>
    /// The cells of each ring that has not gone off yet, the upper left one first. No sweets lie there.
    /// </summary>
    public readonly List<List<Cell>> BigBombRingCells = [];

    /// <summary>All rings of the level, also those that have gone off.</summary>
    public readonly List<Ring> AllBigBombRings = [];

    /// <summary>Each colour that a slot asks for, once.</summary>
    internal readonly List<int> ColoursInBigBombRings = [];

    private readonly OrderTally collectedBigBombRings = new();

    internal void ReadPlaces(LevelDocument document)
    {
        BigBombRingFootprints = Footprints.Read(document, "newRing", CellShapes.Square);
        slotsOfLevel = RingSlotsOfLevel.Read(document, "newRingColour");
        ColoursInBigBombRings.AddRange(slotsOfLevel.DistinctColours);
        bigBombRingSpecials = Choice.Read(document, "newRingggPowerList", "newRingggPowerProb");
    }

    internal void PlaceAll() => Board.RingMaker.PlaceAll("newRingBlockX", BigBombRingFootprints, slotsOfLevel, Place);

    /// <param name="slots">What each slot asks for.</param>
    internal void Place(List<Cell> cells, List<WantedSweets> slots)
    {
        BigBombRingCells.Add([.. cells]);
        AllBigBombRings.Add(Board.RingMaker.Make(isBomb: true, cells, slots, _ => "bomb_"));
    }

    internal bool AreOn(Cell cell) => Holds(BigBombRingCells, cell);

    /// <summary>The last slot of a ring is full.</summary>
    internal void CountFull() => collectedBigBombRings.Count++;

    /// <summary>Full rings go off, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ring in AllBigBombRings)
        {
            // A ring that has gone off has no cells any more.
            var cells = BigBombRingCells.Find(cells => cells[0] == ring.FirstCell);
            if (cells is null || !ring.IsCompleted)
                continue;

            FreeCells(cells, CellCode.Plain);
            var look = ring.FirstCell.Tile.Find(RingFigure.Look);
            if (look != null)
                yield return StartRoutine(Burst(look));
            BigBombRingCells.Remove(cells);
            NoteCleared();
        }
    }

    /// <summary>The bomb bursts, and trails fly from it to the sweets that become specials.</summary>
    /// <param name="ring">Its figure.</param>
    private IEnumerator<Wait> Burst(SceneObject ring)
    {
        Trigger(ring, RingFigure.Cake, "finalBlow");
        yield return Wait.Seconds(1);

        // The bomb itself is the part that is called cake, for the figures are built like those of cakes. Its tag
        // tells the size.
        var isSmall = ring.Require(RingFigure.Cake).Tag == RingFigure.SmallCake;
        var count = isSmall ? SpecialsOfSmall : SpecialsOfLarge;
        var place = ring.Require(RingFigure.BombMark).Position;
        ParticleSpawner.ParticlePool.Spawn("cookie_bomb_plate", position: place - new Vector3(0, 0, 2));
        Destroy(ring);
        StartClip(BoardClips.Instance.BigBombFullBreak);

        var sweets = Grid.GetPlainSweetCells();
        ShuffleList(sweets);
        List<Cell> targets = [.. sweets.Take(count)];
        foreach (var cell in targets)
            SendTrail(place, cell);

        yield return Wait.Seconds(1);
        foreach (var cell in targets)
            StartRoutine(BecomeSpecial(cell, PickSpecial(), byMove: true));
        yield return Wait.Seconds(0.5f);
    }

    private int PickSpecial() => Choice.Pick(bigBombRingSpecials) ?? Chance.Range(1, UsualKinds + 1);

    private static void SendTrail(Vector3 from, Cell target)
    {
        var trail = ParticleSpawner.ParticlePool.Spawn("bigBombTrail", position: from - new Vector3(0, 0, 1));
        if (trail == null)
            return;
        trail
            .GetOrAdd<ColourBombTrail>()
            .StartAnimation(trail.Position, target.Piece!.Position with { Z = trail.Position.Z });
        ParticleSpawner.ParticlePool.Despawn(trail, 1.6f);
    }
}
