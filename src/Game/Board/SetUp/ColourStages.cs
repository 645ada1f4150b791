namespace Pelloria.Game;

/// <summary>
/// A level may say how often each colour comes, for the whole level or for stages that end after some moves.
/// </summary>
public sealed class ColourStages : BoardPart
{
    /// <summary>For a stage without an end: its colours are put into the bag for so many moves at a time.</summary>
    private const int MovesOfEndlessStage = 10;

    /// <param name="End">The number of moves after which the stage ends. The last one goes on.</param>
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

    /// <summary>False in a level that does not say how often colours come.</summary>
    internal bool HasStages => stages.Count > 0;

    /// <summary>Called after each move.</summary>
    internal void StartNextIfReady()
    {
        if (HasStages && MovesMade >= stages[running].End)
            Start(running + 1);
    }

    /// <param name="number">0 for the first stage. Nothing happens after the last one.</param>
    internal void Start(int number)
    {
        if (number >= stages.Count)
            return;
        running = number;
        var beginning = number == 0 ? 0 : stages[number - 1].End;
        var moves = stages[number].End - beginning;
        // A last stage without an end has the end 10, and may begin later than that.
        Board.ColourChoice.UseShares(stages[number].Shares, moves > 0 ? moves : MovesOfEndlessStage);
    }

    // ---- From the level ----

    internal void Read(LevelDocument document)
    {
        if (document.FindElement("ColorToDisplay") is not { } table)
            return;
        var shares = table.GetElements("Probability");
        if (table.Has("ColorNo") && table.Has("ColorProb"))
            stages = [new Stage(End: MovesOfEndlessStage, ColourShares.Read(table, "ColorNo", "ColorProb"))];
        else if (shares.Count > 0)
            stages = MakeStages(table.GetInts("ProbCount"), shares);
    }

    private static List<Stage> MakeStages(List<int> ends, List<LevelDocument> shares)
    {
        if (shares.Count > ends.Count)
            throw new LevelException("ColorToDisplay/ProbCount", "has fewer entries than there are stages");
        List<int> noShares = [.. Enumerable.Repeat(0, ColourBag.ColourCount)];
        List<Stage> made = [];
        for (var i = 0; i < ends.Count; i++)
        {
            var end = ends[i] == 0 ? MovesOfEndlessStage : ends[i];
            made.Add(new Stage(end, i < shares.Count ? ReadShares(shares[i].Value) : noShares));
        }
        return made;
    }

    /// <summary>
    /// Colours that the text leaves out get 0: they come only if the level would have too few, or if a goal needs them.
    /// </summary>
    private static List<int> ReadShares(string text)
    {
        var shares = LevelText.ParseInts("ColorToDisplay/Probability", text);
        if (shares.Count > ColourBag.ColourCount)
            throw new LevelException("ColorToDisplay/Probability", "has more entries than there are colours");
        while (shares.Count < ColourBag.ColourCount)
            shares.Add(0);
        return shares;
    }
}
