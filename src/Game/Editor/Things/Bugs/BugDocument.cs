namespace Pelloria.Game;

/// <summary>
/// Writes into a level's document how often bugs jump, and what good ones leave behind. <see cref="TextElements"/> and
/// <see cref="ChanceDocument"/> read it.
/// </summary>
internal static class BugDocument
{
    /// <summary>Moves from one jump to the next.</summary>
    private const string DefaultInterval = "1";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, PresentThings has)
    {
        WriteIntervals(document, level, has);
        if (level.HasGoodBugSurprises && level.GoodBugSurprises.Exists(surprise => surprise.IsOn))
        {
            ChanceDocument.Write(document, ChanceLists.GoodBugs, level);
            SurpriseCountElements.Write(document, level, SurpriseCountElements.OfGoodBugs);
        }
    }

    private static void WriteIntervals(LevelDocumentBuilder document, EditorLevel level, PresentThings has)
    {
        if (has[LevelId.GoodBug])
            document.Add("posBugMove", TypedText.OrDefault(level.GoodBugInterval, DefaultInterval));
        if (has[LevelId.BadBug])
            document.Add("negBugMove", TypedText.OrDefault(level.BadBugInterval, DefaultInterval));
    }
}
