/*
 * Stores rockets through LargeObjectDocument, then adds their flips and two settings of the level.
 * Read only restores these extras, pairing flips with rockets already in the level by their order.
 */
namespace Pelloria.Game;

/// <summary>Writes and reads the rockets that hurt a boss in a level's document, which calls them bears.</summary>
internal static class BossRocketDocument
{
    private const string Flips = "bearsFlip",
        AreCellsFilled = "FillBears",
        IsCoverDouble = "DoubleLayerBears";

    internal static void Write(WrittenDocument document, EditorLevel level, SavedBoard board)
    {
        var written = LargeObjectDocument.Write(document, LargeObjectKinds.BossRockets, level, board);
        var rockets = written.ConvertAll(rocket => (BossRocketSettings)rocket);
        // Without a written rocket the two settings are left out as well, and Read then takes them
        // as false.
        if (rockets.Count == 0)
            return;
        document.AddList(Flips, rockets.Select(rocket => WrittenDocument.BoolText(rocket.IsFlipped)));
        document.Add(AreCellsFilled, WrittenDocument.BoolText(level.AreRocketCellsFilled));
        document.Add(IsCoverDouble, WrittenDocument.BoolText(level.IsRocketCoverDouble));
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        // Surplus flips are ignored, and rockets beyond the end of the list keep their value.
        foreach (var (rocket, flip) in level.BossRockets.Zip(document.Texts(Flips, [])))
            rocket.IsFlipped = DocumentEntries.IsTrue(flip);
        // Has is asked first, so a missing entry sets false and replaces what the level had.
        level.AreRocketCellsFilled = document.Has(AreCellsFilled) && document.Bool(AreCellsFilled);
        level.IsRocketCoverDouble = document.Has(IsCoverDouble) && document.Bool(IsCoverDouble);
    }
}
