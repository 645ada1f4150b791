using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colours of a level. A level says how many there are. It may also say how often each comes, for the whole
/// level or for stages that end after some moves. Colours that its goals need come in any case.
/// </summary>
public sealed partial class ColourBag
{
    /// <summary>Without stages, the bag is filled for so many moves at a time.</summary>
    private const int MovesOfFixedBag = 15;

    private static readonly int[] AllColours = [1, 2, 3, 4, 5, 6, 7];

    /// <summary>How many colours the level has, if its goals do not need more.</summary>
    private int totalColours = ColourCount;

    public List<int> NeededColours { get; } = [];

    // ---- Stages ----

    /// <summary>The number of moves after which each stage ends. Empty in a level without stages.</summary>
    private List<int> stageEnds = [];

    /// <summary>
    /// For each stage how often each of the seven colours comes, in percent. Those below 0 share what the others leave.
    /// </summary>
    private List<List<int>> stageWeights = [];

    /// <summary>The end of the stage that is running.</summary>
    private int stageEnd;

    /// <summary>The place of the next stage in the lists.</summary>
    private int nextStage = 1;

    // ---- From the level ----

    internal void SetNumber(int colours) => totalColours = colours;

    /// <summary>Reads one table for the whole level, or one for each stage.</summary>
    internal void ReadStages(LevelDocument document)
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table)
            return;
        var stages = table.Elements("Probability");
        if (table.Has("ColorNo") && table.Has("ColorProb"))
        {
            stageEnds = [0];
            stageWeights = [LevelReader.ByColour(table, "ColorNo", "ColorProb")];
        }
        else if (stages.Count > 0)
        {
            stageEnds = table.Ints("ProbCount");
            if (stages.Count > stageEnds.Count)
                throw new LevelException("ColorToDisplay/ProbCount", "has fewer entries than there are stages");
            stageWeights =
            [
                .. stageEnds.Select(
                    (_, stage) =>
                        stage < stages.Count ? StageShares(stages[stage]) : new List<int>(new int[ColourCount])
                ),
            ];
        }
    }

    private static List<int> StageShares(LevelDocument stage)
    {
        var shares = LevelDocument.Ints("ColorToDisplay/Probability", stage.Value);
        if (shares.Count > ColourCount)
            throw new LevelException("ColorToDisplay/Probability", "has more entries than there are colours");
        while (shares.Count < ColourCount)
            shares.Add(0);
        return shares;
    }

    // ---- Choosing ----

    /// <param name="pieceRows">The rows of the document that say what stands on the cells.</param>
    internal void ChooseColours(LevelDocument document, List<XElement> pieceRows)
    {
        FindNeededColours(document, pieceRows);
        if (stageEnds.Count > 0)
            StartStage(0);
        else
            OfferEqually();
    }

    /// <summary>A written board has the first colours. All come equally often.</summary>
    internal void OfferFirst(int count)
    {
        totalColours = count;
        Colours = [.. Enumerable.Range(1, count)];
        ColourWeights = [.. Enumerable.Range(1, ColourCount).Select(colour => colour <= count ? 100f / count : 0)];
        Fill(MovesOfFixedBag);
    }

    /// <summary>Chooses any colours, besides those that are needed. All come equally often.</summary>
    internal void OfferEqually()
    {
        Colours.Clear();
        ColourWeights = [.. Enumerable.Repeat(0f, ColourCount)];
        CompleteColours([.. AllColours]);
        Fill(MovesOfFixedBag);
    }

    /// <summary>After each move: the next stage may begin.</summary>
    internal void NextStage()
    {
        if (nextStage >= stageEnds.Count || MovesMade < stageEnd)
            return;
        StartStage(nextStage);
        nextStage++;
    }

    internal void StartStage(int stage)
    {
        const int movesOfOnlyStage = 10;
        if (stage >= stageEnds.Count)
            return;
        var start = stageEnd;
        stageEnd = stageEnds[stage];
        List<int> rest = [.. AllColours];
        Colours.Clear();
        ColourWeights = [];
        for (var colour = 1; colour <= ColourCount; colour++)
        {
            var share = stageWeights[stage][colour - 1];
            if (share != 0)
            {
                Colours.Add(colour);
                rest.Remove(colour);
            }

            ColourWeights.Add(share < 0 ? LevelDocument.EqualShare : share);
        }

        CompleteColours(rest);
        if (stageEnd == 0)
            stageEnd = movesOfOnlyStage;
        Fill(stageEnd - start);
    }

    /// <summary>
    /// Adds the colours that are needed, and any others up to the number of the level. They share what the percentages
    /// leave.
    /// </summary>
    /// <param name="rest">Colours that the level does not have yet.</param>
    private void CompleteColours(List<int> rest)
    {
        foreach (var colour in NeededColours)
            if (rest.Remove(colour))
                AddShared(colour);
        Chance.Shuffle(rest);
        foreach (var colour in rest.Take(totalColours - Colours.Count))
            AddShared(colour);

        LevelDocument.Complete(ColourWeights);
    }

    private void AddShared(int colour)
    {
        Colours.Add(colour);
        ColourWeights[colour - 1] = LevelDocument.EqualShare;
    }
}
