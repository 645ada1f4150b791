using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Bombs with slots, which lie on two by two or three by three cells. Each slot asks for sweets of a colour, which the
/// player clears anywhere on the board. Once all slots are full the bomb goes off: its cells are free, and some plain
/// sweets become specials. Levels call the bombs rings, and <see cref="Ring"/> keeps count of the slots of one. (Those
/// of <see cref="BigBombs"/> have no slots: hits set them off.)
/// </summary>
public sealed class BigBombRings : ThingOnBoard
{
    /// <summary>These bombs are no pieces, so the board knows only the order that asks for them.</summary>
    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.BigBombRing, "bigBombObj", board => board.BigBombRings.fullBombs)
            {
                TickDrop = 15,
                IconSize = new(68, 56),
                RocketsSeekShapes = board => board.BigBombRings.CellsOfBombs,
                Placed = level => level.CountEntries("newRingSizeRow"),
            },
        ],
    };

    /// <summary>How many sweets a bomb turns into specials.</summary>
    private const int SpecialsOfSmall = 3,
        SpecialsOfLarge = 5;

    // ---- From the level ----

    /// <summary>The specials that the bombs of this level make; empty for the usual ones.</summary>
    private List<Choice> bombSpecials = [];

    /// <summary>What the slots of the bombs ask for.</summary>
    private RingSlotsOfLevel slotsOfLevel = new([], []);

    /// <summary>The cells that bombs will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BombFootprints { get; private set; } = new();

    // ---- On the board ----

    /// <summary>
    /// The cells of each bomb that has not gone off yet, the upper left one first. No sweets lie there.
    /// </summary>
    public readonly List<List<Cell>> CellsOfBombs = [];

    /// <summary>All bombs of the level, also those that have gone off.</summary>
    public readonly List<Ring> BombsWithSlots = [];

    /// <summary>Each colour that a slot asks for, once.</summary>
    internal readonly List<int> ColoursInBombs = [];

    private readonly OrderTally fullBombs = new();

    internal void ReadPlaces(LevelDocument document)
    {
        BombFootprints = Footprints.Read(document, "newRing", CellShapes.Square);
        slotsOfLevel = RingSlotsOfLevel.Read(document, "newRingColour");
        ColoursInBombs.AddRange(slotsOfLevel.DistinctColours);
        bombSpecials = Choice.Read(document, "newRingggPowerList", "newRingggPowerProb");
    }

    internal void PlaceAll() => Board.RingMaker.PlaceAll("newRingBlockX", BombFootprints, slotsOfLevel, Place);

    /// <param name="slots">What each slot asks for.</param>
    internal void Place(List<Cell> cells, List<WantedSweets> slots)
    {
        CellsOfBombs.Add([.. cells]);
        BombsWithSlots.Add(Board.RingMaker.Make(isBomb: true, cells, slots, slotPicture: _ => "bomb_"));
    }

    internal bool AreOn(Cell cell) => CellsOfBombs.Exists(cells => cells.Contains(cell));

    /// <summary>The last slot of a bomb is full.</summary>
    internal void CountFull() => fullBombs.Count++;

    /// <summary>Bombs whose slots are full go off, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var bomb in BombsWithSlots)
        {
            // A bomb that has gone off has no cells any more.
            var cells = CellsOfBombs.Find(cells => cells[0] == bomb.FirstCell);
            if (cells is null || !bomb.IsCompleted)
                continue;

            Board.FreeCells(cells, CellCode.Plain);
            var figure = bomb.FirstCell.Tile.Find(RingFigure.Look);
            if (figure != null)
                yield return StartRoutine(Burst(figure));
            CellsOfBombs.Remove(cells);
            Board.FreedThings.NoteLeft();
        }
    }

    /// <summary>The bomb bursts, and trails fly from it to the sweets that become specials.</summary>
    private IEnumerator<Wait> Burst(SceneObject figure)
    {
        // The figures are built like those of cakes: the part that shows the bomb is called cake, and its tag tells the
        // size.
        Trigger(figure, RingFigure.Cake, "finalBlow");
        yield return Wait.Seconds(1);

        var isSmall = figure.Require(RingFigure.Cake).Tag == RingFigure.SmallCake;
        var count = isSmall ? SpecialsOfSmall : SpecialsOfLarge;
        var place = figure.Require(RingFigure.BombMark).Position;
        ParticleSpawner.ParticlePool.Spawn("cookie_bomb_plate", position: place - new Vector3(0, 0, 2));
        Destroy(figure);
        StartClip(BoardClips.Instance.BigBombFullBreak);

        var sweets = Grid.GetPlainSweetCells();
        ShuffleList(sweets);
        List<Cell> targets = [.. sweets.Take(count)];
        foreach (var cell in targets)
            SendTrail(place, cell);

        yield return Wait.Seconds(1);
        foreach (var cell in targets)
            StartRoutine(BecomeSpecial(cell, PickSpecial(bombSpecials), byMove: true));
        yield return Wait.Seconds(0.5f);
    }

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
