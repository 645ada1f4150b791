using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Guesses how many moves three out of four simple players need for a board. Fitted to 8,000 plays of 900 boards, it is
/// off by ten moves or less for two out of three boards: good enough to play only boards that have a chance.
/// </summary>
internal static class MoveEstimate
{
    private const double OfEmptyBoard = 12;

    /// <summary>Two orders that take many moves: a wrapper, and a doll of buds.</summary>
    private const double OfWrapper = 3.3,
        OfDoll = 8.8;

    /// <summary>
    /// Moves that a level takes more or fewer because of its kind of <see cref="Place"/>. Where sweets are many, all
    /// goes faster.
    /// </summary>
    private static readonly Dictionary<string, double> OfPlaces = new()
    {
        [PlaceKind.Fence] = -4,
        [PlaceKind.Folds] = -6,
        [PlaceKind.Shafts] = 8,
        [PlaceKind.Stairs] = 4,
        [PlaceKind.Cave] = 4,
        [PlaceKind.Islands] = 3,
        [PlaceKind.Nook] = -1,
        [PlaceKind.Comb] = -3,
        [PlaceKind.Floor] = -3,
        [PlaceKind.Caves] = -4,
        [PlaceKind.Slope] = -4,
        [PlaceKind.Shelves] = -4,
        [PlaceKind.Cell] = -6,
        [PlaceKind.Cells] = -6,
        [PlaceKind.Press] = 5,
        [PlaceKind.Neck] = -8,
        [PlaceKind.Crossing] = -2,
        [PlaceKind.Hedge] = -7,
        [PlaceKind.Onion] = -7,
        [PlaceKind.Storeys] = -7,
        [PlaceKind.Well] = -8,
    };

    /// <summary>
    /// Moves for each thing on a cell, by the first id of its <see cref="ThingFamily"/>. Others help as much as they
    /// hinder.
    /// </summary>
    private static readonly Dictionary<int, double> OfThings = new()
    {
        [LevelId.PretzelJar] = 7,
        [LevelId.IceCreamMachine] = 5.9,
        [LevelId.CookieJar] = 4.4,
        [LevelId.IceBags] = 3.3,
        [LevelId.HoneyBees] = 3.2,
        [LevelId.Butterflies] = 3,
        [LevelId.GoodEgg] = 2.9,
        [LevelId.FruitSlicer] = 2.8,
        [LevelId.Pineapple] = 2.8,
        [LevelId.PartyPack] = 2.8,
        [LevelId.Cage] = 2.8,
        [LevelId.Spider] = 2.6,
        [LevelId.PlusArrow] = 2.6,
        [LevelId.LockerCake] = 2.5,
        [LevelId.PowerBreaker] = 1.9,
        [LevelId.Ingredient] = 3,
        [LevelId.OvenClosed] = 1.6,
        [LevelId.ShelledLicorices] = 1.3,
        [LevelId.BadBug] = 1.2,
        [LevelId.DoubleLicorice] = 1,
        [LevelId.Mine] = 1,
        [LevelId.OvenOpen] = 0.7,
        [LevelId.Locks] = 0.7,
        [LevelId.Licorice] = 0.7,
        [LevelId.Counters] = 0.7,
        [LevelId.Mysteries] = 0.5,
        [LevelId.WobbleToys] = 0.4,
    };

    /// <summary>Moves for each object of several cells.</summary>
    private static readonly Dictionary<string, double> OfLargeObjects = new()
    {
        [LargeObjectName.Bird] = 4.8,
        [LargeObjectName.BigWorm] = 4.2,
        [LargeObjectName.JamPlate] = 3.8,
        [LargeObjectName.Cone] = 2.8,
        [LargeObjectName.Honeycomb] = 2,
        [LargeObjectName.BigBomb] = 1.7,
        [LargeObjectName.Popsicle] = 1.4,
        [LargeObjectName.CakeBox] = 0.8,
        [LargeObjectName.HiddenObject] = 0.6,
    };

    /// <param name="place">The kind of <see cref="Place"/>; empty for a board made by hand.</param>
    public static double Of(string place, LevelDocument level, LevelGrid grid)
    {
        var things = grid.ThingRows.SelectMany(row => row).Where(id => id > 0);
        return OfEmptyBoard
            + OfPlaces.GetValueOrDefault(place)
            + grid.Codes.SelectMany(row => row).Sum(OfCell)
            + things.Sum(id => OfThings.GetValueOrDefault(ThingFamily.FirstIdOf(id)))
            + OfLargeObjects.Sum(large => large.Value * level.GetInts(large.Key + "X", []).Count)
            + level.GetInts("spObjCount", []).Sum() * OfDoll
            + CountWrappersToMake(level) * OfWrapper;
    }

    private static int CountWrappersToMake(LevelDocument level)
    {
        if (level.FindElement("Orders") is not { } orders)
            return 0;
        var place = orders.GetInts("No").IndexOf(OrderId.Wrapper);
        return place < 0 ? 0 : orders.GetInts("Counts")[place];
    }

    private static double OfCell(int code) =>
        code switch
        {
            CellCode.TrayOrWeb => 10,
            CellCode.StrongJelly => 0.3,
            CellCode.Jelly => 0.15,
            CellCode.VacantStrongJelly => 1,
            CellCode.VacantJelly => 0.25,
            CellCode.FrozenFruit => 0.6,
            _ when CellCode.IsSpreadJam(code) => 3.9,
            _ when CellCode.IsWired(code) => 1.1,
            _ when CellCode.IsCloud(code) => 0.65 * (code - CellCode.FirstCloud + 1),
            _ when CellCode.IsHighLayerStack(code) => 0.6 * (code - CellCode.FirstHighLayerStack + 4),
            _ when CellCode.IsLayerStack(code) => 0.6 * (code - CellCode.FirstLayerStack + 1),
            _ => 0.6 * CellLook.Of(code).Hits,
        };
}
