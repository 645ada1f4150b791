namespace Pelloria.Game;

/// <summary>
/// Fills in what an older document doesn't say about its things. The game has numbers of its own for them, which are
/// not those that the editor gives to new things.
/// </summary>
internal static class MissingSettings
{
    /// <param name="things">The ids of what stands on the board, row by row.</param>
    internal static void Fill(LevelDocument document, EditorLevel level, List<string[]> things)
    {
        if (Has(LevelId.GiftBoxes) && !document.Has("GiftCounter"))
        {
            var giftBoxes = SavedBoard.CountOf(LevelId.GiftBoxes, things);
            level.GiftBoxHits = string.Join(',', Enumerable.Repeat(GiftBoxes.UsualHits, giftBoxes));
        }

        if (Has(LevelId.Locks) && !document.Has("LockCounter"))
            level.LockKeyCounts = TypedText.Text(StartCountSource.Default);
        if ((Has(LevelId.GoodBug) || Has(LevelId.GoodEgg)) && !document.Has("posBugMove"))
            level.GoodBugInterval = TypedText.Text(Creatures.UsualGoodBugInterval);

        bool Has(int thing) => SavedBoard.CountOf(thing, things) > 0;
    }
}
