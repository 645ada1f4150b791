using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the colours of a level. A level says how many there are. Colours that its goals need come in any case.
/// </summary>
public sealed class ColourChoice : PartOfBoard
{
    /// <summary>The bag is filled for so many moves at a time, unless the level has stages.</summary>
    private const int MovesOfBag = 15;

    private const string NumberElement = "NoOfColors";

    internal static readonly int[] AllColours = [1, 2, 3, 4, 5, 6, 7];

    /// <summary>How many colours the level has, if its goals do not need more.</summary>
    private int totalColours = ColourBag.ColourCount;

    internal void SetNumber(int colours) => totalColours = colours;

    internal void ReadNumber(LevelDocument document) =>
        SetNumber(document.Int(NumberElement) + TesterChanges.AddedColours);

    internal void Choose(LevelDocument document)
    {
        Board.NeededColours.Find(document);
        if (Board.ColourStages.AreAny)
            Board.ColourStages.Start(0);
        else
            OfferEqually();
        if (Board.ColourBag.Colours.Count == 0)
            throw new LevelException(NumberElement, "leaves the level without colours");
    }

    /// <summary>A written board has the first colours. All come equally often.</summary>
    internal void OfferFirst(int count)
    {
        totalColours = count;
        List<float> weights = [.. AllColours.Select(colour => colour <= count ? 100f / count : 0)];
        Board.ColourBag.Fill([.. Enumerable.Range(1, count)], weights, MovesOfBag);
    }

    /// <summary>Chooses any colours, besides those that are needed. All come equally often.</summary>
    internal void OfferEqually() => OfferByShares([.. AllColours.Select(_ => 0)], MovesOfBag);

    /// <summary>
    /// Colours without a share come only if they are needed, or to complete the number of the level. They get as much
    /// as those that share what the others leave.
    /// </summary>
    /// <param name="shares">For each of the seven colours its percentage; below 0 it shares what the others
    /// leave.</param>
    /// <param name="moves">The bag is filled for so many.</param>
    internal void OfferByShares(List<int> shares, int moves)
    {
        List<int> colours = [.. AllColours.Where(colour => shares[colour - 1] != 0)];
        List<int> missing = [.. AllColours.Except(colours)];
        List<float> weights = shares.ConvertAll(share => share < 0 ? Shares.Equal : share);
        foreach (var colour in Board.NeededColours.All)
            if (missing.Remove(colour))
                AddWithEqualShare(colour);
        Chance.Shuffle(missing);
        foreach (var colour in missing.Take(totalColours - colours.Count))
            AddWithEqualShare(colour);

        Shares.Complete(weights);
        Board.ColourBag.Fill(colours, weights, moves);

        void AddWithEqualShare(int colour)
        {
            colours.Add(colour);
            weights[colour - 1] = Shares.Equal;
        }
    }
}
