namespace Pelloria.Game;

/// <summary>Writes and reads the big worms of a level in its document, and the cages in which they may sit.</summary>
internal static class BigWormDocument
{
    /// <summary>Has "1" for each worm whose cage is open, and "0" for all others.</summary>
    private const string Cages = "ringggIsOpen";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        var written = LargeObjectDocument.Write(document, LargeObjectKinds.BigWorms, level, board);
        var worms = written.ConvertAll(worm => (BigWormSettings)worm);
        if (worms.Count > 0 && level.HasCagedBigWorms)
            document.AddList(Cages, worms.Select(worm => worm.IsOpen ? "1" : "0"));
    }

    /// <summary>Reads the cages alone. <see cref="LargeObjectDocument"/> reads the worms.</summary>
    internal static void Read(LevelDocument document, EditorLevel level)
    {
        foreach (var (worm, cage) in level.BigWorms.Zip(document.GetTexts(Cages, [])))
            worm.IsOpen = cage.Trim() == "1";
    }
}
