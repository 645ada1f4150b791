namespace Pelloria.Game;

/// <summary>
/// A level may say how often each colour comes, for the whole level or for stages that end after some moves.
/// </summary>
public sealed class ColourStages : PartOfBoard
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

    private List<Stage> stages = [];

    /// <summary>The place of the running stage in the list.</summary>
    private int running;

    /// <summary>The number of moves after which the running stage ends.</summary>
    private int stageEnd;

    /// <summary>False in a level that does not say how often colours come.</summary>
    internal bool AreAny => stages.Count > 0;

    /// <summary>Called after each move. The last stage goes on until the level ends.</summary>
    internal void StartNextIfDue()
    {
        if (MovesMade >= stageEnd)
            Start(running + 1);
    }

    /// <param name="number">0 for the first stage. Nothing happens after the last one.</param>
    internal void Start(int number)
    {
        if (number >= stages.Count)
            return;
        running = number;
        var stage = stages[number];
        var end = stage.End == 0 ? MovesOfWholeLevel : stage.End;
        var movesOfStage = end - stageEnd;
        stageEnd = end;
        Board.ColourChoice.OfferByShares(stage.Shares, movesOfStage);
    }

    // ---- From the level ----

    internal void Read(LevelDocument document)
    {
        if (document.ElementOrNull("ColorToDisplay") is not { } table)
            return;
        var shares = table.Elements("Probability");
        if (table.Has("ColorNo") && table.Has("ColorProb"))
            stages = [new Stage(End: 0, ColourShares.Read(table, "ColorNo", "ColorProb"))];
        else if (shares.Count > 0)
            stages = MakeStages(table.Ints("ProbCount"), shares);
    }

    private static List<Stage> MakeStages(List<int> ends, List<LevelDocument> shares)
    {
        if (shares.Count > ends.Count)
            throw new LevelException("ColorToDisplay/ProbCount", "has fewer entries than there are stages");
        List<int> noShares = [.. Enumerable.Repeat(0, ColourBag.ColourCount)];
        List<Stage> made = [];
        for (var i = 0; i < ends.Count; i++)
            made.Add(new Stage(ends[i], i < shares.Count ? ReadShares(shares[i].Value) : noShares));
        return made;
    }

    /// <summary>Colours that the text leaves out do not come.</summary>
    private static List<int> ReadShares(string text)
    {
        var shares = LevelText.Ints("ColorToDisplay/Probability", text);
        if (shares.Count > ColourBag.ColourCount)
            throw new LevelException("ColorToDisplay/Probability", "has more entries than there are colours");
        while (shares.Count < ColourBag.ColourCount)
            shares.Add(0);
        return shares;
    }
}
