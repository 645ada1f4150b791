using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Bombs with slots, which lie on two by two or three by three cells. Each slot asks for sweets of a colour, which the
/// player clears anywhere on the board. Once all slots are full the bomb goes off: its cells are free, and some plain
/// sweets become specials. Levels call the bombs rings, and <see cref="SlottedThing"/> keeps count of the slots of one.
/// </summary>
public sealed class SlottedBombs : BoardThing
{
    // ---- From the level ----

    /// <summary>The specials that the bombs of this level make; empty for the usual ones.</summary>
    private List<Choice> bombSpecials = [];

    /// <summary>What the slots of the bombs ask for.</summary>
    private SlotDefinitions slotsOfLevel = new([], []);

    /// <summary>The cells that bombs will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BombFootprints { get; private set; } = new();

    /// <summary>Each colour that a slot asks for, once.</summary>
    internal readonly List<int> ColoursInBombs = [];

    internal void ReadPlaces(LevelDocument document)
    {
        BombFootprints = FootprintReader.Read(document, "newRing", CellShapes.Square);
        slotsOfLevel = SlotDefinitions.Read(document, "newRingColour");
        ColoursInBombs.AddRange(slotsOfLevel.DistinctColours);
        bombSpecials = Choice.Read(document, "newRingggPowerList", "newRingggPowerProb");
    }

    internal void PlaceAll() => Board.SlottedThingMaker.PlaceAll("newRingBlockX", BombFootprints, slotsOfLevel, Place);

    // ---- On the board ----

    /// <summary>All bombs of the level, also those that have gone off.</summary>
    public readonly List<SlottedThing> BombsWithSlots = [];

    /// <summary>The cells of each bomb that is still there, the upper left one first. No sweets lie there.</summary>
    public List<List<Cell>> CellsOfBombs => [.. BombsWithSlots.Where(bomb => !bomb.IsGone).Select(bomb => bomb.Cells)];

    private readonly OrderTally fullBombs = new();

    /// <param name="slots">What each slot asks for.</param>
    internal void Place(List<Cell> cells, List<WantedSweets> slots)
    {
        Board.SlottedThingMaker.AddFigure("bigBomb", cells, slots, slotPicture: _ => "bomb_");
        BombsWithSlots.Add(new SlottedThing(cells, slots, UpdateProgress));
    }

    internal bool AnyOn(Cell cell) => BombsWithSlots.Exists(bomb => !bomb.IsGone && bomb.Cells.Contains(cell));

    /// <summary>
    /// As the level begins, and after each sweet: a full bomb counts for its order, and one with at most three open
    /// slots shakes.
    /// </summary>
    internal void UpdateProgress(SlottedThing bomb)
    {
        const int slotsThatShake = 3;
        if (bomb.IsCompleted)
            fullBombs.Count++;
        else if (bomb.Slots.Count(slot => slot.IsOpen) <= slotsThatShake)
            ShakeBomb(bomb);
    }

    private static void ShakeBomb(SlottedThing bomb)
    {
        var figure = bomb.FirstCell.Tile.Find(SlottedFigure.FigureName);
        if (figure == null)
            return;
        figure.ShowPart(SlottedFigure.Body + "/spark", true);
        TriggerAnimation(figure, SlottedFigure.Body, "startShake");
    }

    /// <summary>Bombs whose slots are full go off, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var bomb in BombsWithSlots)
        {
            if (bomb.IsGone || !bomb.IsCompleted)
                continue;

            Board.FreeCells(bomb.Cells, CellCode.Plain);
            var figure = bomb.FirstCell.Tile.Find(SlottedFigure.FigureName);
            if (figure != null)
                yield return StartRoutine(Explode(figure));
            bomb.MarkGone();
            Board.FreedThings.MarkThingLeft();
        }
    }

    // ---- One bomb goes off ----

    /// <summary>The bomb bursts, and trails fly from it to the sweets that become specials.</summary>
    private IEnumerator<Wait> Explode(SceneObject figure)
    {
        // Stars follow from these: "LevelWorkshop --tune" finds them anew.
        const int specialsOfSmall = 3,
            specialsOfLarge = 5;
        // As long as the clip Swell in bigBombRing.txt.
        const float timeToBurst = 1,
            timeToSeeSpecials = 0.5f;
        TriggerAnimation(figure, SlottedFigure.Body, "finalBlow");
        yield return Wait.Seconds(timeToBurst);

        var specials = SlottedFigure.IsSmall(figure) ? specialsOfSmall : specialsOfLarge;
        var place = figure.Require(SlottedFigure.BombMark).Position;
        ParticleSpawner.ParticlePool.Spawn("cookie_bomb_plate", position: place - new Vector3(0, 0, 2));
        Destroy(figure);
        PlaySound(BoardClips.Instance.BigBombFullBreak);

        var sweets = Grid.GetPlainSweetCells();
        ShuffleList(sweets);
        List<Cell> targets = [.. sweets.Take(specials)];
        foreach (var cell in targets)
            SendTrail(place, cell);
        yield return Wait.Seconds(ColourBombTrails.TrailTime);

        foreach (var cell in targets)
            StartRoutine(TurnIntoSpecial(cell, HiddenSpecials.Pick(bombSpecials), byMove: true));
        yield return Wait.Seconds(timeToSeeSpecials);
    }

    private static void SendTrail(Vector3 from, Cell target)
    {
        const float timeToFade = ColourBombTrails.TrailTime + 0.6f;
        var trail = ParticleSpawner.ParticlePool.Spawn("bigBombTrail", position: from - new Vector3(0, 0, 1));
        if (trail == null)
            return;
        var end = target.Piece!.Position with { Z = trail.Position.Z };
        trail.GetOrAdd<ColourBombTrail>().StartAnimation(trail.Position, end);
        ParticleSpawner.ParticlePool.Despawn(trail, timeToFade);
    }

    // ---- Their rules, for the board and its levels ----

    /// <summary>These bombs are no pieces, so the board knows only the order that asks for them.</summary>
    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.SlottedBomb, "bigBombObj", board => board.SlottedBombs.fullBombs)
            {
                TickDrop = 15,
                IconSize = new(68, 56),
                FindRocketTargetShapes = board => board.SlottedBombs.CellsOfBombs,
                CountPlaced = level => level.CountEntries("newRingSizeRow"),
            },
        ],
    };
}
