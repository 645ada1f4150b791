/*
 * Stores birds through LargeObjectDocument and adds what only birds have: a list of flips, matched
 * to them by position, and three settings for the whole level. Read fills in these extras alone,
 * so the birds must be in the level before it runs.
 */
namespace Pelloria.Game;

/// <summary>Writes and reads the birds of a level in its document, which calls them princesses.</summary>
internal static class BirdDocument
{
    private const string Flips = "PrincessFlip",
        AreCellsFilled = "FillPrincess",
        HasGoal = "IsPrincessObj",
        IsGlassDouble = "DoubleLayer";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level, SavedBoard board)
    {
        // The flips below come from this returned list, not from level.Birds, so that they match
        // the birds that were written.
        var written = LargeObjectDocument.Write(document, LargeObjectKinds.Birds, level, board);
        var birds = written.ConvertAll(bird => (BirdSettings)bird);
        if (birds.Count == 0)
            return;
        document.AddList(Flips, birds.Select(bird => LevelDocumentBuilder.BoolText(bird.IsFlipped)));
        document.Add(AreCellsFilled, LevelDocumentBuilder.BoolText(level.AreBirdCellsFilled));
        document.Add(HasGoal, LevelDocumentBuilder.BoolText(level.HasBirdGoal));
        document.Add(IsGlassDouble, LevelDocumentBuilder.BoolText(level.IsBirdGlassDouble));
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        // Zip ends with the shorter list: birds without an entry keep their value. CanBeFlipped
        // depends on the shape, so a bird of shape 8 stays unflipped even if its entry is true.
        foreach (var (bird, flip) in level.Birds.Zip(document.GetTexts(Flips, [])))
            bird.IsFlipped = DocumentEntries.IsTrue(flip) && bird.CanBeFlipped;
        // Birds are a goal unless the document says that they are none.
        if (document.Has(HasGoal))
            level.HasBirdGoal = document.GetBool(HasGoal);
        // Unlike the goal, a missing entry here means false.
        level.AreBirdCellsFilled = document.Has(AreCellsFilled) && document.GetBool(AreCellsFilled);
        level.IsBirdGlassDouble = document.Has(IsGlassDouble) && document.GetBool(IsGlassDouble);
    }
}
