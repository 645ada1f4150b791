namespace Pelloria.Game;

/// <summary>What enters from the top. The lists of a rule belong together by index.</summary>
public partial class GamePlay
{
    /// <summary>What (<see cref="FromTopId"/>) and how many are still to come.</summary>
    public List<int> topNo = [], topCounts = [];

    /// <summary>Moves between two of them; several numbers joined by "/" are used up from the front.</summary>
    public List<string> topInterval = [];

    /// <summary>Columns joined by "/"; "-1" is any.</summary>
    public List<string> topColumnId = [];

    /// <summary>Counts of the kinds that have one; those of a second table in the second pair.</summary>
    public List<int> topCounterId = [], topCounterId2 = [];

    public List<string> topCounter = [], topCounter2 = [];

    /// <summary>Rules whose objects fall next; an index stands there once for each object.</summary>
    public List<int> fromTopIdToFall = [];

    public List<int> doneFromTopForMove = [];

    /// <summary>Ids that bring several objects at once.</summary>
    public List<int> FromToMultipleObjIndexes =
    [
        FromTopId.Flower, FromTopId.CookieDoll, FromTopId.WaterDrop, FromTopId.WaterDropByMatches, FromTopId.Pretzel,
        FromTopId.PretzelByMatches, FromTopId.Mysteries, 20, 21, 22, 23, 24, 25, FromTopId.Nothing,
        FromTopId.IceCreamCups, 28, 29, 30, 31, 32, 33, FromTopId.Cage, FromTopId.DoubleLicorices,
        FromTopId.ColourBombs, FromTopId.StripesSide, FromTopId.StripesUp, FromTopId.Wrappers, FromTopId.WrapperPluses,
    ];

    /// <summary>Automatic matches after which a drop, a licorice, a two-layered one or a pretzel falls.</summary>
    public int dropAutoMatchCount, shellAutoMatchCount, twoLayeredShellAutoMatchCount, pretzelAutoMatchCount;

    public bool isWaterDropAdded, isShellAdded, isTwoLayeredShellAdded, isPretzelAdded;

    /// <summary>Columns where colour diamonds of colours 1 to 7 may enter.</summary>
    public List<int> blueDiamondEntryColumns = [], orangeDiamondEntryColumns = [], purpleDiamondEntryColumns = [],
        yellowDiamondEntryColumns = [], greenDiamondEntryColumns = [], redDiamondEntryColumns = [],
        pinkDiamondEntryColumns = [];

    public List<int> ingEntryColumns = [], CookieEntryColumns = [], CandybagEntryColumns = [];
    public List<int> IceBagEntryColumns = [], IceBagExitColumns = [];

    public List<int> candyBagTopNo = [];
    public List<string> candyBagTopNoHealth = [];
    public List<int> candyBagToBringForceFully = [];

    /// <summary>Objects of a bunch that still follow the first, and the columns they may enter.</summary>
    public List<int> generateBunchCandyNo = [];

    public List<string> generateBunchColId = [];
}
