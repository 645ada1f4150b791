namespace Pelloria.Game;

/// <summary>
/// Writes into a level's document how often bugs jump, and what good ones leave behind. <see cref="TextElements"/> and
/// <see cref="ChanceDocument"/> read it.
/// </summary>
internal static class BugDocument
{
    private const string UsualInterval = "1";

    internal static void Write(WrittenDocument document, EditorLevel level, Presence has)
    {
        if (has[LevelId.GoodBug])
            document.Add("posBugMove", TypedText.OrUsual(level.GoodBugInterval, UsualInterval));
        if (has[LevelId.BadBug])
            document.Add("negBugMove", TypedText.OrUsual(level.BadBugInterval, UsualInterval));
        if (!level.HasGoodBugSurprises || !level.GoodBugSurprises.Exists(surprise => surprise.IsOn))
            return;
        ChanceDocument.Write(document, ChanceLists.GoodBugs, level);
        SurpriseCountElements.Write(document, level, SurpriseCountElements.OfGoodBugs);
    }
}
