namespace Pelloria.Game;

/// <summary>
/// Writes the honeycombs of a level into its document, with their total. <see cref="LargeObjectDocument"/> reads them.
/// </summary>
internal static class HoneycombDocument
{
    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        var kind = LargeObjectKinds.Honeycombs;
        // The game doesn't read this total, and files have always had it like this: it also counts honeycombs that
        // stick out of the board and are not saved.
        var count = kind.CompleteIn(level).Count;
        if (level.HasHoneycombs && count > 0)
            document.Add("totalShapedHC", TypedText.Text(count));
        LargeObjectDocument.Write(document, kind, level, board);
    }
}
