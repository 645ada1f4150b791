using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which colours the level has, and how often each comes. It may change with the moves.</summary>
public sealed partial class ColourBag
{
    internal const int ColourCount = 7;

    private const int CandiesPerMove = 10;
    private const int MovesOfFixedBag = 15;

    /// <summary>What enters from the top and has a colour that the level must then offer.</summary>
    private static readonly int[] ColouredFromTop = [FromTopId.HoneyJars, FromTopId.Mysteries, FromTopId.IceCreamCups, FromTopId.ColourDiamonds];

    /// <summary>Families on the board whose colours the level must then offer.</summary>
    private static readonly int[] ColouredOnBoard =
        [LevelId.Candies, LevelId.HoneyJars, LevelId.WrapperPluses, LevelId.WantedColours, LevelId.CandyBags, LevelId.JellyMonsters, LevelId.ColourDiamonds];

    public int _TotalColors = 7;

    private List<int> ColorsNoList = [1, 2, 3, 4, 5, 6, 7];

    /// <summary>Colours that the level needs whatever the weights.</summary>
    public List<int> GetOtherColors = [];

    /// <summary>The colours change with the moves: the end of the running stage, all ends, and the weights of each.</summary>
    public bool ProbabilityByMove;

    public int MoveInterval;
    public List<int> MoveIntervals = [];
    public List<List<int>> ColorToDisplayProbByMove = [];

    /// <summary>Stage of a level whose colours change with the moves.</summary>
    private int moveInterval = 1;

    /// <summary>One table for the whole level, or one for each stage that ends after some number of moves.</summary>
    internal void ReadStages(LevelDocument document)
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table) return;
        var stages = table.Elements("Probability");
        if (table.Has("ColorNo") && table.Has("ColorProb"))
        {
            MoveIntervals = [0];
            ColorToDisplayProbByMove = [LevelReader.ByColour(table, "ColorNo", "ColorProb")];
        }
        else if (stages.Count > 0)
        {
            MoveIntervals = table.Ints("ProbCount");
            if (stages.Count > MoveIntervals.Count) throw new LevelException("ColorToDisplay/ProbCount", "has fewer entries than there are stages");
            ColorToDisplayProbByMove = [.. MoveIntervals.Select((_, stage) => stage < stages.Count ? StageShares(stages[stage]) : new List<int>(new int[ColourCount]))];
        }
        else
        {
            return;
        }

        ProbabilityByMove = true;
    }

    private static List<int> StageShares(LevelDocument stage)
    {
        var shares = LevelDocument.Ints("ColorToDisplay/Probability", stage.Value);
        if (shares.Count > ColourCount) throw new LevelException("ColorToDisplay/Probability", "has more entries than there are colours");
        while (shares.Count < ColourCount) shares.Add(0);
        return shares;
    }

    /// <summary>Collects the colours that the orders, the objects from the top and those on the board need.</summary>
    public void GetOtherColorsForProbability(LevelDocument document, List<XElement> candyTags)
    {
        GetOtherColors.Clear();
        foreach (var order in Board.Goals.Orders)
            if (order is >= OrderId.Candy1 and <= OrderId.Candy7) Need(order - OrderId.Candy1 + 1);
        foreach (var id in Board.FromTop.Ids) NeedColourOf(id, ColouredFromTop);
        foreach (var row in candyTags)
            foreach (var id in row.Value.Split(','))
                NeedColourOf(int.Parse(id, CultureInfo.InvariantCulture), ColouredOnBoard);
        foreach (var colour in ColoursOfLargeObjects(document))
            if (colour is >= 1 and <= ColourCount) Need(colour);
    }

    /// <summary>Nobody could fill a cake, a plate or a honeycomb whose colour never comes, or hurt a boss.</summary>
    private IEnumerable<int> ColoursOfLargeObjects(LevelDocument document) =>
    [
        .. Board.Rings.ringggColours, .. Board.BigBombRings.newringggColours, .. Board.Boss.Colours,
        .. document.Texts("JamSliceColor", [], ';').SelectMany(plate => plate.Split(',')).Select(colour => colour.TryParseInt(0)),
        .. document.Ints("ShapedHCColor", []),
    ];

    private void NeedColourOf(int id, int[] families)
    {
        foreach (var first in families)
            if (id >= first && id < first + ColourCount) Need(id - first + 1);
    }

    private void Need(int colour)
    {
        if (!GetOtherColors.Contains(colour)) GetOtherColors.Add(colour);
    }

    /// <summary>All colours of the level come equally often.</summary>
    public void SetFixedColours()
    {
        ColorComb.Clear();
        ColorCombProb = [.. Enumerable.Repeat(0f, ColourCount)];
        CompleteColours([.. ColorsNoList]);
        CreateProbabilityPool(new BoardProbability(0, MovesOfFixedBag, ColorCombProb, CandiesPerMove));
    }

    /// <summary>Goes on to a stage of a level whose colours change with the moves.</summary>
    public void UpdateColorProbByMove(int index)
    {
        if (index >= MoveIntervals.Count) return;
        var start = MoveInterval;
        MoveInterval = MoveIntervals[index];
        List<int> rest = [.. ColorsNoList];
        ColorComb.Clear();
        ColorCombProb = [];
        for (var colour = 1; colour <= ColourCount; colour++)
        {
            var share = ColorToDisplayProbByMove[index][colour - 1];
            if (share != 0)
            {
                ColorComb.Add(colour);
                rest.Remove(colour);
            }

            ColorCombProb.Add(share < 0 ? LevelDocument.EqualShare : share);
        }

        CompleteColours(rest);
        if (MoveInterval == 0) MoveInterval = 10;
        CreateProbabilityPool(new BoardProbability(start, MoveInterval, ColorCombProb, CandiesPerMove));
    }

    /// <summary>Adds the colours that are needed or still missing, and shares out what the percentages leave.</summary>
    private void CompleteColours(List<int> rest)
    {
        foreach (var colour in GetOtherColors)
            if (rest.Remove(colour)) AddShared(colour);
        Chance.Shuffle(rest);
        foreach (var colour in rest.Take(_TotalColors - ColorComb.Count)) AddShared(colour);

        LevelDocument.Complete(ColorCombProb);
    }

    private void AddShared(int colour)
    {
        ColorComb.Add(colour);
        ColorCombProb[colour - 1] = LevelDocument.EqualShare;
    }

    internal void NextStage()
    {
        if (!ProbabilityByMove || MovesMade < MoveInterval || moveInterval >= MoveIntervals.Count) return;
        UpdateColorProbByMove(moveInterval);
        moveInterval++;
    }
}
