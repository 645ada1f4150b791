namespace Pelloria.Game;

/// <summary>
/// Writes into a level's document how often spiders jump, how many come from the top, and which webs they spin.
/// <see cref="TextElements"/> and <see cref="ChanceDocument"/> read it.
/// </summary>
internal static class SpiderDocument
{
    /// <param name="isOnBoard">Whether the level has spiders from the start.</param>
    internal static void Write(LevelDocumentBuilder document, EditorLevel level, bool isOnBoard)
    {
        if (level.AreSpidersComing)
        {
            document.Add("topSpiderCounter", level.TopSpiderCount);
            AddIfSet("topSpiderInterval", level.TopSpiderInterval);
            AddIfSet("topSpiderAddMove", level.TopSpiderDelay);
        }

        if (level.AreSpidersComing || isOnBoard)
        {
            document.Add("spiderBugMove", TypedText.OrDefault(level.SpiderInterval, defaultText: "1"));
            AddIfSet("spiderMoveColumn", level.SpiderColumns);
        }

        ChanceDocument.Write(document, ChanceLists.Spiders, level);

        void AddIfSet(string name, string text)
        {
            if (!TypedText.IsUnset(text))
                document.Add(name, text);
        }
    }
}
