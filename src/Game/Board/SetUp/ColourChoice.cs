using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses which of the seven colours come in a level, and fills the <see cref="ColourBag"/> with them. A level says
/// how many it has. Colours that its goals need come in any case.
/// </summary>
public sealed class ColourChoice : BoardPart
{
    /// <summary>The bag is filled for so many moves at a time, unless the level has stages.</summary>
    private const int MovesOfBag = 15;

    private const string NumberElement = "NoOfColors";

    /// <summary>
    /// The share of a colour that the level leaves out. It may come all the same, if a goal needs it or the level names
    /// too few.
    /// </summary>
    private const int NotNamed = 0;

    internal static readonly int[] AllColours = [1, 2, 3, 4, 5, 6, 7];

    /// <summary>How many colours the level has, if its goals do not need more.</summary>
    private int totalColours = ColourBag.ColourCount;

    internal void SetColourCount(int colours) => totalColours = colours;

    internal void ReadColourCount(LevelDocument document) =>
        SetColourCount(document.GetInt(NumberElement) + TesterChanges.AddedColours);

    /// <summary>Called once all has been read that may need a colour.</summary>
    internal void Choose(LevelDocument document)
    {
        Board.NeededColours.Find(document);
        if (Board.ColourStages.HasStages)
            Board.ColourStages.Start(0);
        else
            UseEqualShares();
        if (Board.ColourBag.Colours.Count == 0)
            throw new LevelException(NumberElement, "leaves the level without colours");
    }

    /// <summary>A written board has the first colours. All come equally often.</summary>
    internal void UseFirstColours(int count)
    {
        totalColours = count;
        List<float> weights = [.. AllColours.Select(colour => colour <= count ? 100f / count : 0)];
        Board.ColourBag.Fill([.. Enumerable.Range(1, count)], weights, MovesOfBag);
    }

    /// <summary>Chooses any colours, besides those that are needed. All come equally often.</summary>
    internal void UseEqualShares()
    {
        List<int> noneNamed = [.. AllColours.Select(_ => NotNamed)];
        UseShares(noneNamed, MovesOfBag);
    }

    /// <summary>
    /// The level says how often its colours come. It gets further ones if its goals need them, or if it names fewer
    /// than it should have.
    /// </summary>
    /// <param name="shares">
    /// For each of the seven colours how often it comes, in percent, or <see cref="NotNamed"/>. Colours with a share
    /// below 0, and the further ones, share equally what the others leave.
    /// </param>
    /// <param name="moves">The bag is filled for so many.</param>
    internal void UseShares(List<int> shares, int moves)
    {
        List<int> named = [.. AllColours.Where(colour => shares[colour - 1] != NotNamed)];
        var further = ChooseFurtherColours(named);

        // Levels write any number below 0 for a share that is left open.
        List<float> weights = shares.ConvertAll(share => share < 0 ? Shares.Open : share);
        foreach (var colour in further)
            weights[colour - 1] = Shares.Open;

        Shares.Complete(weights);
        Board.ColourBag.Fill([.. named, .. further], weights, moves);
    }

    private List<int> ChooseFurtherColours(List<int> named)
    {
        List<int> needed = [.. Board.NeededColours.All.Except(named)];
        List<int> others = [.. AllColours.Except(named).Except(needed)];
        Chance.Shuffle(others);
        // Below 0 if the goals need more colours than the level should have. Then no others come.
        var placesLeft = totalColours - named.Count - needed.Count;
        return [.. needed, .. others.Take(placesLeft)];
    }
}
