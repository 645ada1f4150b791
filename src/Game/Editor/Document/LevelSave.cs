using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Makes the document of a level that is being saved, and collects what the designer must be told. What the game could
/// not read or show stays out of the document. Numbers that the designer has left open are filled in, also on the
/// screen.
/// </summary>
internal sealed class LevelSave(EditorLevel level, SavedBoard board)
{
    /// <summary>Lists of chances that are not set properly. The level is saved without them.</summary>
    private List<string> skippedChances = [];

    /// <summary>
    /// What would not be there in the game, each with the reason. The level is saved without that, too.
    /// </summary>
    private readonly List<string> leftOut = [];

    /// <summary>What the player could not see or do in the level as it was saved.</summary>
    private readonly List<string> warnings = [];

    /// <summary>Whether all of the level is in the document.</summary>
    internal bool IsComplete => skippedChances.Count == 0 && leftOut.Count == 0;

    /// <returns>The document of the completed level.</returns>
    internal XDocument CompleteAndWrite()
    {
        EmptiedSettings.Fill(level);

        // Before the level is completed: its orders then ask for no more than is left on the board.
        leftOut.AddRange(new HiddenThings(level, board).RemoveAll());
        leftOut.AddRange(new LeftOutFinder(level, board).Find());
        new LevelCompletion(level, board).Complete();

        var document = new DocumentWriter(level, board).Write();
        skippedChances = document.SkippedChances;
        warnings.AddRange(new LevelWarnings(level, board, document.Root).Find());

        // Only now, for the document says of some switches that they are on, even if nothing belongs to them.
        UnusedSwitches.TurnOff(level, board);
        return new XDocument([.. level.Comments.Select(text => new XComment(text)), document.Root]);
    }

    /// <summary>What the designer is told after the save.</summary>
    /// <param name="fault">Why the game can't open the level; null if it can.</param>
    internal List<string> BuildMessages(string? fault)
    {
        List<string> texts = [];
        if (skippedChances.Count > 0)
            texts.Add(
                $"{EditorControls.ProbabilityText} Not Set Properly!\nSaved without {string.Join(", ", skippedChances)}"
            );
        if (fault is not null)
            texts.Add($"Saved, but the game can't open it.\n{fault}");
        if (leftOut.Count > 0)
            texts.Add($"Saved without\n{Summarize(leftOut)}");
        if (warnings.Count > 0)
            texts.Add(string.Join('\n', warnings));
        return texts;
    }

    private static string Summarize(List<string> objects)
    {
        const int maxShown = 3;
        var more = objects.Count > maxShown ? $", and {objects.Count - maxShown} more" : "";
        return string.Join('\n', objects.Take(maxShown)) + more;
    }
}
