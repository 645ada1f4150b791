namespace Pelloria.Game;

/// <summary>
/// Fills in what an older document doesn't say about its things. The game has numbers of its own for them, which are
/// not those that the editor gives to new things.
/// </summary>
internal static class MissingSettings
{
    private const string HitsOfGiftBox = "1",
        KeysOfLock = "5",
        MovesOfGoodBug = "2";

    /// <param name="things">The ids of what stands on the board, row by row.</param>
    internal static void Fill(LevelDocument document, EditorLevel level, List<string[]> things)
    {
        if (Has(LevelId.GiftBoxes) && !document.Has("GiftCounter"))
        {
            var giftBoxes = SavedBoard.CountOf(LevelId.GiftBoxes, things);
            level.GiftBoxHits = string.Join(',', Enumerable.Repeat(HitsOfGiftBox, giftBoxes));
        }

        if (Has(LevelId.Locks) && !document.Has("LockCounter"))
            level.LockKeyCounts = KeysOfLock;
        if ((Has(LevelId.GoodBug) || Has(LevelId.GoodEgg)) && !document.Has("posBugMove"))
            level.GoodBugInterval = MovesOfGoodBug;

        bool Has(int thing) => SavedBoard.CountOf(thing, things) > 0;
    }
}
