using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which colours the level has, and how often each comes. It may change with the moves.</summary>
public sealed partial class ColourBag
{
    internal const int ColourCount = 7;

    private const int SweetsPerMove = 10;
    private const int MovesOfFixedBag = 15;

    /// <summary>What enters from the top and has a colour that the level must then offer.</summary>
    private static readonly int[] ColouredFromTop = [FromTopId.HoneyJars, FromTopId.Mysteries, FromTopId.IceCreamCups, FromTopId.IceBags];

    /// <summary>Families on the board whose colours the level must then offer.</summary>
    private static readonly int[] ColouredOnBoard =
        [LevelId.Sweets, LevelId.HoneyJars, LevelId.WrapperPluses, LevelId.WantedColours, LevelId.CandyBags, LevelId.JellyMonsters, LevelId.IceBags];

    public int TotalColours = 7;

    private List<int> allColours = [1, 2, 3, 4, 5, 6, 7];

    /// <summary>Colours that the level needs whatever the weights.</summary>
    public List<int> NeededColours = [];

    /// <summary>The colours change with the moves: the end of the running stage, all ends, and the weights of each.</summary>
    public bool HasColourStages;

    public int StageEnd;
    public List<int> StageEnds = [];
    public List<List<int>> StageWeights = [];

    /// <summary>Stage of a level whose colours change with the moves.</summary>
    private int colourStage = 1;

    /// <summary>One table for the whole level, or one for each stage that ends after some number of moves.</summary>
    internal void ReadStages(LevelDocument document)
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table) return;
        var stages = table.Elements("Probability");
        if (table.Has("ColorNo") && table.Has("ColorProb"))
        {
            StageEnds = [0];
            StageWeights = [LevelReader.ByColour(table, "ColorNo", "ColorProb")];
        }
        else if (stages.Count > 0)
        {
            StageEnds = table.Ints("ProbCount");
            if (stages.Count > StageEnds.Count) throw new LevelException("ColorToDisplay/ProbCount", "has fewer entries than there are stages");
            StageWeights = [.. StageEnds.Select((_, stage) => stage < stages.Count ? StageShares(stages[stage]) : new List<int>(new int[ColourCount]))];
        }
        else
        {
            return;
        }

        HasColourStages = true;
    }

    private static List<int> StageShares(LevelDocument stage)
    {
        var shares = LevelDocument.Ints("ColorToDisplay/Probability", stage.Value);
        if (shares.Count > ColourCount) throw new LevelException("ColorToDisplay/Probability", "has more entries than there are colours");
        while (shares.Count < ColourCount) shares.Add(0);
        return shares;
    }

    /// <summary>Collects the colours that the orders, the objects from the top and those on the board need.</summary>
    public void FindNeededColours(LevelDocument document, List<XElement> candyTags)
    {
        NeededColours.Clear();
        foreach (var order in Board.Goals.Orders)
            if (order is >= OrderId.Sweet1 and <= OrderId.Sweet7) Need(order - OrderId.Sweet1 + 1);
        foreach (var id in Board.FromTop.Ids) NeedColourOf(id, ColouredFromTop);
        foreach (var row in candyTags)
            foreach (var id in row.Value.Split(','))
                NeedColourOf(int.Parse(id, CultureInfo.InvariantCulture), ColouredOnBoard);
        foreach (var colour in ColoursOfLargeThings(document))
            if (colour is >= 1 and <= ColourCount) Need(colour);
    }

    /// <summary>Nobody could fill a cake, a plate or a honeycomb whose colour never comes, or hurt a boss.</summary>
    private IEnumerable<int> ColoursOfLargeThings(LevelDocument document) =>
    [
        .. Board.Rings.ColoursInRings, .. Board.BigBombRings.ColoursInBigBombRings, .. Board.Boss.Colours,
        .. document.Texts("JamSliceColor", [], ';').SelectMany(plate => plate.Split(',')).Select(colour => colour.ToIntOrDefault(0)),
        .. document.Ints("ShapedHCColor", []),
    ];

    private void NeedColourOf(int id, int[] families)
    {
        foreach (var first in families)
            if (id >= first && id < first + ColourCount) Need(id - first + 1);
    }

    private void Need(int colour)
    {
        if (!NeededColours.Contains(colour)) NeededColours.Add(colour);
    }

    /// <summary>A written board has the first colours. All come equally often.</summary>
    internal void OfferFirst(int count)
    {
        TotalColours = count;
        Colours = [.. Enumerable.Range(1, count)];
        ColourWeights = [.. Enumerable.Range(1, ColourCount).Select(colour => colour <= count ? 100f / count : 0)];
        FillColourBag(new ColourMix(0, MovesOfFixedBag, ColourWeights, SweetsPerMove));
    }

    /// <summary>All colours of the level come equally often.</summary>
    public void SetFixedColours()
    {
        Colours.Clear();
        ColourWeights = [.. Enumerable.Repeat(0f, ColourCount)];
        CompleteColours([.. allColours]);
        FillColourBag(new ColourMix(0, MovesOfFixedBag, ColourWeights, SweetsPerMove));
    }

    /// <summary>Goes on to a stage of a level whose colours change with the moves.</summary>
    public void StartColourStage(int index)
    {
        if (index >= StageEnds.Count) return;
        var start = StageEnd;
        StageEnd = StageEnds[index];
        List<int> rest = [.. allColours];
        Colours.Clear();
        ColourWeights = [];
        for (var colour = 1; colour <= ColourCount; colour++)
        {
            var share = StageWeights[index][colour - 1];
            if (share != 0)
            {
                Colours.Add(colour);
                rest.Remove(colour);
            }

            ColourWeights.Add(share < 0 ? LevelDocument.EqualShare : share);
        }

        CompleteColours(rest);
        if (StageEnd == 0) StageEnd = 10;
        FillColourBag(new ColourMix(start, StageEnd, ColourWeights, SweetsPerMove));
    }

    /// <summary>Adds the colours that are needed or still missing, and shares out what the percentages leave.</summary>
    private void CompleteColours(List<int> rest)
    {
        foreach (var colour in NeededColours)
            if (rest.Remove(colour)) AddShared(colour);
        Chance.Shuffle(rest);
        foreach (var colour in rest.Take(TotalColours - Colours.Count)) AddShared(colour);

        LevelDocument.Complete(ColourWeights);
    }

    private void AddShared(int colour)
    {
        Colours.Add(colour);
        ColourWeights[colour - 1] = LevelDocument.EqualShare;
    }

    internal void NextStage()
    {
        if (!HasColourStages || MovesMade < StageEnd || colourStage >= StageEnds.Count) return;
        StartColourStage(colourStage);
        colourStage++;
    }
}
