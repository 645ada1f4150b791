using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Cakes in boxes. Levels call a box a ring. It covers two by two or three by three cells, and opens when each slot on
/// it has got the sweets that it asks for, which players clear anywhere on the board. The cake then flies to its goal
/// (<see cref="CakeFlight"/>), and the cells are free. <see cref="SlottedThing"/> keeps count of the slots of one box.
/// </summary>
public sealed class CakeBoxes : BoardThing
{
    private CakeFlight CakeFlight => field ??= Create<CakeFlight>();

    /// <summary>Pictures of the goal's row.</summary>
    internal const string SmallCakeIcon = "objRinggg",
        LargeCakeIcon = "objRinggg2";

    /// <summary>How levels write the size of a box with three by three cells.</summary>
    private const int LargeSize = 102;

    // ---- From the level ----

    private SlotDefinitions slotsOfLevel = new([], []);

    /// <summary>The cells that boxes will cover, for the reader of the level, which lays no sweets there.</summary>
    internal Footprints BoxFootprints { get; private set; } = new();

    /// <summary>Each colour that a slot asks for, once.</summary>
    internal readonly List<int> ColoursInBoxes = [];

    internal void ReadPlaces(LevelDocument document)
    {
        BoxFootprints = FootprintReader.Read(document, "Ring", CellShapes.Square);
        slotsOfLevel = SlotDefinitions.Read(document, "RingColour");
        ColoursInBoxes.AddRange(slotsOfLevel.DistinctColours);
    }

    internal void PlaceAll() => Board.SlottedThingMaker.PlaceAll("RingBlockX", BoxFootprints, slotsOfLevel, Place);

    // ---- On the board ----

    /// <summary>All boxes of the level, also those that have been opened.</summary>
    public readonly List<SlottedThing> AllBoxes = [];

    /// <summary>The cells of each box that is still there, the upper left one first. No sweets lie there.</summary>
    public List<List<Cell>> BoxCells => [.. AllBoxes.Where(box => !box.IsGone).Select(box => box.Cells)];

    private readonly OrderTally fullBoxes = new();

    internal void Place(List<Cell> cells, List<WantedSweets> slots)
    {
        var figure = Board.SlottedThingMaker.AddFigure("ring", cells, slots, PictureOfSlot);
        if (figure != null && !SlottedFigure.IsSmall(figure))
            SetPicture(figure.Require(SlottedFigure.Body), "cake-2");
        AllBoxes.Add(new SlottedThing(cells, slots, CountIfFull));
    }

    /// <summary>The first slot of a box is a balloon, the others are sweets.</summary>
    private static string PictureOfSlot(int slot) => slot == 0 ? "balloon_" : PieceNames.NamePrefix;

    internal bool AnyOn(Cell cell) => AllBoxes.Exists(box => !box.IsGone && box.Cells.Contains(cell));

    internal void CountIfFull(SlottedThing box)
    {
        if (box.IsCompleted)
            fullBoxes.Count++;
    }

    /// <summary>Full boxes open, one after the other, and free their cells.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var box in AllBoxes)
        {
            if (box.IsGone || !box.IsCompleted)
                continue;

            Board.FreeCells(box.Cells, CellCode.Plain);
            var figure = box.FirstCell.Tile.Find(SlottedFigure.FigureName);
            if (figure != null && figure.Find(SlottedFigure.Body) is { } cake)
                yield return StartRoutine(CakeFlight.Unpack(figure, cake));
            box.MarkGone();
            Board.FreedThings.MarkThingLeft();
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.CakeBox, SmallCakeIcon, board => board.CakeBoxes.fullBoxes)
            {
                PickIcon = level => level.HasInList("RingSizeRow", LargeSize) ? LargeCakeIcon : null,
            },
        ],
    };
}
