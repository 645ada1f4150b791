using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The settings of the objects that cover several cells. Entry i of every list of a kind belongs to object i. Elements that
/// end in X give rows, those that end in Y columns.
/// </summary>
public partial class LevelReader
{
    /// <summary>Sizes: below this the number of rows of a rectangle, from here on a shape.</summary>
    private const int FirstShape = 100;

    /// <summary>
    /// Shapes count from 1 to this number. PopsicleIcon treats any other shape, and an empty list,
    /// like shape 1, so the icon never leaves the range of looks.
    /// </summary>
    private const int PopsicleShapes = 45;
    /// <summary>
    /// The looks repeat after this many shapes: shapes 1 and 6 both give offset 0 from the first
    /// icon, shapes 5 and 45 both give 4.
    /// </summary>
    private const int PopsicleLooks = 5;

    /// <summary>Rows of a rectangle or, once the cells have been found, the number of the shape; and columns.</summary>
    private List<int> ringSizes = [], ringWidths = [], newRingSizes = [], newRingWidths = [], coneSizes = [],
        coneWidths = [], coneVariations = [], birdSizes = [], birdWidths = [], wormSizes = [], wormWidths = [];

    /// <summary>
    /// One inner list for each ring. The board gets only the merged colours, so which ring has
    /// which colour is kept here.
    /// </summary>
    private List<List<int>> ringColours = [], ringCounts = [], newRingColours = [], newRingCounts = [];
    /// <summary>
    /// ReadBirds fills this up with false until there is an entry for each bird row in the level,
    /// so a short or missing list means birds that are not flipped.
    /// </summary>
    private List<bool> birdFlips = [];

    /// <summary>The glass over the birds has two layers.</summary>
    private bool isGlassDouble;

    private void ReadBigWorms()
    {
        var level = Level;
        level.ringggWormX = document.Ints("ringggWormX", level.ringggWormX);
        level.ringggWormY = document.Ints("ringggWormY", level.ringggWormY);
        level.ringggWormHealth = document.Ints("RingBlockHealth", level.ringggWormHealth);
        // Case mode is only switched on here, never off: without the element, an earlier true
        // stays.
        level.isCaseMode |= document.Has("ringggIsOpen");
        // Only the exact text "1" counts as open.
        if (level.isCaseMode) level.ringggWormIsOpen = document.Texts("ringggIsOpen").ConvertAll(text => text == "1");
    }

    private void ReadRings()
    {
        var level = Level;
        level.ringggX = document.Ints("RingBlockX", level.ringggX);
        level.ringggY = document.Ints("RingBlockY", level.ringggY);
        ringSizes = document.Ints("RingSizeRow", ringSizes);
        ringWidths = document.Ints("RingSizeCol", ringWidths);
        ringColours = document.IntGroups("RingColourId");
        AddNew(Board.ringggColours, ringColours);
        ringCounts = document.IntGroups("RingColourCount");
    }

    private void ReadNewRings()
    {
        var level = Level;
        level.newringggX = document.Ints("newRingBlockX", level.newringggX);
        level.newringggY = document.Ints("newRingBlockY", level.newringggY);
        newRingSizes = document.Ints("newRingSizeRow", newRingSizes);
        newRingWidths = document.Ints("newRingSizeCol", newRingWidths);
        newRingColours = document.IntGroups("newRingColourId");
        AddNew(Board.newringggColours, newRingColours);
        newRingCounts = document.IntGroups("newRingColourCount");
        // Without the list of powers, both it and its shares on the board stay as they were.
        // Anything read after this line would be skipped too.
        if (!document.Has("newRingggPowerList")) return;
        Board.newRingggPowersList = document.Ints("newRingggPowerList");
        Board.newRingggPowersProb = document.Shares("newRingggPowerProb");
    }

    private void ReadCones()
    {
        Level.coneX = document.Ints("coneBlockX", Level.coneX);
        Level.coneY = document.Ints("coneBlockY", Level.coneY);
        coneSizes = document.Ints("coneSizeRow", coneSizes);
        coneWidths = document.Ints("coneSizeCol", coneWidths);
        coneVariations = document.Ints("coneVariationId", coneVariations);
    }

    private void ReadBirds()
    {
        var level = Level;
        level.princessX = document.Ints("PrincessBlockX", level.princessX);
        level.princessY = document.Ints("PrincessBlockY", level.princessY);
        birdSizes = document.Ints("PrincessSizeRow", birdSizes);
        birdWidths = document.Ints("PrincessSizeCol", birdWidths);
        if (IsAsked(Objective.Princess))
        {
            // The reads above accept a missing element, so it has to be looked for by name. Birds
            // that are a goal need all four; otherwise gaps are allowed.
            foreach (var name in (string[])["PrincessBlockX", "PrincessBlockY", "PrincessSizeRow", "PrincessSizeCol"])
                if (!document.Has(name)) throw new LevelFault(name, "is missing");
            if (document.Has("PrincessFlip")) birdFlips = document.Truths("PrincessFlip");
            Board.fillPrincess = document.Truth("FillPrincess");
            isGlassDouble = document.Truth("DoubleLayer");
            if (document.Has("IsPrincessObj")) level.isPrincessObjective = document.Truth("IsPrincessObj");
        }

        while (birdFlips.Count < level.princessX.Count) birdFlips.Add(false);
    }

    private void ReadPopsicles()
    {
        iceCreamX = document.Ints("IceCreamBlockX", iceCreamX);
        iceCreamY = document.Ints("IceCreamBlockY", iceCreamY);
        iceCreamShape = document.Ints("IceCreamShape", iceCreamShape);
        iceCreamHealth = document.Ints("IceCreamBlockHealth", iceCreamHealth);
    }

    private void ReadBigBombs()
    {
        bigBombX = document.Ints("BigBombBlockX", bigBombX);
        bigBombY = document.Ints("BigBombBlockY", bigBombY);
        bigBombShape = document.Ints("BigBombShape", bigBombShape);
        // Entries are split at semicolons, so a comma stays part of its entry.
        bigBombColumn = document.Texts("BigBombColumn", bigBombColumn, ';');
    }

    private void ReadWorms()
    {
        // This element decides for all four lists: without it they stay untouched, with it a
        // missing list becomes empty instead of keeping its old entries.
        if (!document.Has("wormsAdded")) return;
        Level.wormsX = document.Ints("wormsBlockX", []);
        Level.wormsY = document.Ints("wormsBlockY", []);
        wormSizes = document.Ints("wormsSizeRow", []);
        wormWidths = document.Ints("wormsSizeCol", []);
    }

    /// <summary>Popsicle orders show the look of the first popsicle.</summary>
    public static int PopsicleIcon(List<int> shapes) => GameProcess.FirstPopsicleIcon
        + (shapes.Count > 0 && shapes[0] is >= 1 and <= PopsicleShapes ? (shapes[0] - 1) % PopsicleLooks : 0);

    /// <summary>101 is shape 1, 1019 is shape 19: what follows the first two digits.</summary>
    private static int ShapeNumber(string place, int size) =>
        LevelDocument.Int(place, size.ToString(CultureInfo.InvariantCulture)[2..]);

    /// <summary>
    /// Changes the given list in place and keeps the order of first appearance: 1, 2 with the
    /// groups (2, 3) and (3, 4) becomes 1, 2, 3, 4.
    /// </summary>
    private static void AddNew(List<int> colours, List<List<int>> groups)
    {
        foreach (var colour in groups.SelectMany(group => group))
            if (!colours.Contains(colour)) colours.Add(colour);
    }
}
