using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colours of a level. A level says how many there are. Colours that its goals need come in any case. How
/// often each comes can change during a level: see ColourBag.Stages.cs.
/// </summary>
public sealed partial class ColourBag
{
    /// <summary>Without stages, the bag is filled for so many moves at a time.</summary>
    private const int MovesOfFixedBag = 15;

    private static readonly int[] AllColours = [1, 2, 3, 4, 5, 6, 7];

    /// <summary>How many colours the level has, if its goals do not need more.</summary>
    private int totalColours = ColourCount;

    public List<int> NeededColours { get; } = [];

    internal void SetNumber(int colours) => totalColours = colours;

    /// <param name="pieceRows">The rows of the document that say what stands on the cells.</param>
    internal void ChooseColours(LevelDocument document, List<XElement> pieceRows)
    {
        FindNeededColours(document, pieceRows);
        if (stages.Count > 0)
            StartStage(0);
        else
            OfferEqually();
    }

    /// <summary>A written board has the first colours. All come equally often.</summary>
    internal void OfferFirst(int count)
    {
        totalColours = count;
        Colours = [.. Enumerable.Range(1, count)];
        ColourWeights = [.. AllColours.Select(colour => colour <= count ? 100f / count : 0)];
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

    /// <summary>
    /// Adds the colours that are needed, and any others up to the number of the level. They share what the percentages
    /// leave.
    /// </summary>
    /// <param name="missing">Colours that the level does not have yet.</param>
    private void CompleteColours(List<int> missing)
    {
        foreach (var colour in NeededColours)
            if (missing.Remove(colour))
                AddWithEqualShare(colour);
        Chance.Shuffle(missing);
        foreach (var colour in missing.Take(totalColours - Colours.Count))
            AddWithEqualShare(colour);

        LevelDocument.Complete(ColourWeights);
    }

    private void AddWithEqualShare(int colour)
    {
        Colours.Add(colour);
        ColourWeights[colour - 1] = LevelDocument.EqualShare;
    }
}
