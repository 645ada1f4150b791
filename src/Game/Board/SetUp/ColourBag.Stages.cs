namespace Pelloria.Game;

/// <summary>
/// A level may say how often each colour comes, for the whole level or for stages that end after some moves.
/// </summary>
public sealed partial class ColourBag
{
    /// <summary>A table for the whole level fills the bag for so many moves at a time.</summary>
    private const int MovesOfWholeLevel = 10;

    /// <param name="End">The number of moves after which the stage ends; 0 for a table for the whole level.</param>
    /// <param name="Shares">
    /// How often each of the seven colours comes, in percent. Those below 0 share what the others leave.
    /// </param>
    private sealed record Stage(int End, List<int> Shares)
    {
        /// <summary>For the list of what a level has been read as: see <see cref="LevelDump"/>.</summary>
        public override string ToString() => $"{string.Join(' ', Shares)} until {End}";
    }

    /// <summary>Empty in a level that does not say how often colours come.</summary>
    private List<Stage> stages = [];

    /// <summary>The number of moves after which the running stage ends.</summary>
    private int stageEnd;

    private int nextStage = 1;

    internal void ReadStages(LevelDocument document)
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table)
            return;
        var shares = table.Elements("Probability");
        if (table.Has("ColorNo") && table.Has("ColorProb"))
            stages = [new Stage(End: 0, LevelReader.ByColour(table, "ColorNo", "ColorProb"))];
        else if (shares.Count > 0)
            stages = MakeStages(table.Ints("ProbCount"), shares);
    }

    private static List<Stage> MakeStages(List<int> ends, List<LevelDocument> shares)
    {
        if (shares.Count > ends.Count)
            throw new LevelException("ColorToDisplay/ProbCount", "has fewer entries than there are stages");
        List<int> noShares = [.. AllColours.Select(_ => 0)];
        List<Stage> made = [];
        for (var i = 0; i < ends.Count; i++)
            made.Add(new Stage(ends[i], i < shares.Count ? ReadShares(shares[i].Value) : noShares));
        return made;
    }

    /// <summary>Colours that the text leaves out do not come.</summary>
    private static List<int> ReadShares(string text)
    {
        var shares = LevelDocument.Ints("ColorToDisplay/Probability", text);
        if (shares.Count > ColourCount)
            throw new LevelException("ColorToDisplay/Probability", "has more entries than there are colours");
        while (shares.Count < ColourCount)
            shares.Add(0);
        return shares;
    }

    /// <summary>After each move: the next stage may begin.</summary>
    internal void NextStage()
    {
        if (nextStage >= stages.Count || MovesMade < stageEnd)
            return;
        StartStage(nextStage);
        nextStage++;
    }

    internal void StartStage(int number)
    {
        if (number >= stages.Count)
            return;
        var stage = stages[number];
        var end = stage.End == 0 ? MovesOfWholeLevel : stage.End;
        var movesOfStage = end - stageEnd;
        stageEnd = end;
        OfferByShares(stage.Shares);
        Fill(movesOfStage);
    }

    private void OfferByShares(List<int> shares)
    {
        Colours.Clear();
        ColourWeights = [];
        List<int> missing = [];
        foreach (var colour in AllColours)
        {
            var share = shares[colour - 1];
            var comes = share != 0;
            (comes ? Colours : missing).Add(colour);
            var sharesWhatIsLeft = share < 0;
            ColourWeights.Add(sharesWhatIsLeft ? LevelDocument.EqualShare : share);
        }

        CompleteColours(missing);
    }
}
