using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The sweets that wait beside the board. Each new sweet is one of them, and each that is cleared goes back to them: so
/// a level makes its sweets only once.
/// </summary>
public sealed class SpareSweets : BoardPart
{
    private readonly List<SceneObject> spares = [];

    internal IReadOnlyList<SceneObject> All => spares;

    internal void Add(SceneObject sweet) => spares.Add(sweet);

    /// <summary>Makes two spare sweets for every cell of a new board, in the proportions of the colours.</summary>
    internal void MakeAll()
    {
        const int sparesPerCell = 2;
        var wanted = sparesPerCell * Grid.ColumnCount * Grid.RowCount;
        var made = 0;
        foreach (var colour in Board.ColourBag.Colours)
        {
            if (colour is < 1 or > ColourBag.ColourCount)
                continue;
            var percent = Board.ColourBag.ColourWeights[colour - 1];
            var count = (int)MathF.Ceiling(percent * wanted / 100);
            for (var i = 0; i < count; i++)
                Board.SweetMaker.AddSpare(colour);
            made += count;
        }

        // The percentages may leave some over.
        for (; made < wanted; made++)
            Board.SweetMaker.AddSpare(Chance.Pick(Board.ColourBag.Colours));
        Chance.Shuffle(spares);
    }

    /// <summary>
    /// Takes any of them. The one that has left the board last is taken only if there is no other: it would come back
    /// at once.
    /// </summary>
    /// <returns>None if there is no spare sweet.</returns>
    internal SceneObject? TakeSpare()
    {
        if (spares.Count == 0)
            return null;
        // Range leaves out its end, but if that is 0, it gives 0.
        var latest = spares.Count - 1;
        var place = Chance.Range(0, latest);
        if (spares[place] == null)
            place = spares.FindIndex(spare => spare != null);
        if (place < 0)
            return null;
        var taken = spares[place];
        spares.RemoveAt(place);
        return taken;
    }

    /// <summary>
    /// Gives the spare sweets all seven colours, each to equally many. The few that are left over keep theirs. Fewer
    /// than seven spares all get the first colour.
    /// </summary>
    internal void ResetColours()
    {
        var areTooFew = spares.Count < ColourBag.ColourCount;
        var sweetsPerColour = areTooFew ? spares.Count : spares.Count / ColourBag.ColourCount;
        for (var i = 0; i < spares.Count; i++)
        {
            var colour = i / sweetsPerColour + 1;
            if (colour <= ColourBag.ColourCount && spares[i] != null)
                Board.PieceLook.SetPieceColour(spares[i], colour);
        }
    }
}
