/*
 * Saves a flip for each rocket that LargeObjectDocument wrote, in the same order, then two
 * switches for the whole level; without rockets it adds none of these.
 */
namespace Pelloria.Game;

/// <summary>Writes and reads the rockets that hurt a boss in a level's document, which calls them bears.</summary>
internal static class BossRocketDocument
{
    private const string Flips = "bearsFlip",
        AreCellsFilled = "FillBears",
        IsCoverDouble = "DoubleLayerBears";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        var written = LargeObjectDocument.Write(document, LargeObjectKinds.BossRockets, level, board);
        var rockets = written.ConvertAll(rocket => (BossRocketSettings)rocket);
        if (rockets.Count == 0)
            return;
        document.AddList(Flips, rockets.Select(rocket => LevelDocumentBuilder.BoolText(rocket.IsFlipped)));
        document.Add(AreCellsFilled, LevelDocumentBuilder.BoolText(level.AreRocketCellsFilled));
        document.Add(IsCoverDouble, LevelDocumentBuilder.BoolText(level.IsRocketCoverDouble));
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        // Flips match rockets by position alone, so BossRockets must be filled before this. Zip
        // stops at the shorter list: with three rockets and two flips, the third rocket stays as
        // it was.
        foreach (var (rocket, flip) in level.BossRockets.Zip(document.GetTexts(Flips, [])))
            rocket.IsFlipped = DocumentEntries.IsTrue(flip);
        // A missing entry switches this off, whatever the level had before.
        level.AreRocketCellsFilled = document.Has(AreCellsFilled) && document.GetBool(AreCellsFilled);
        level.IsRocketCoverDouble = document.Has(IsCoverDouble) && document.GetBool(IsCoverDouble);
    }
}
