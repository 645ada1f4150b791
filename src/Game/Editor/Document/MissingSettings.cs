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
        var ids = things.SelectMany(row => row).Select(id => id.ToIntOrDefault(0)).ToList();
        var giftBoxes = ids.Count(id => id is >= LevelId.GiftBoxes and < LevelId.GiftBoxes + EditorLevel.Colours);
        if (giftBoxes > 0 && !document.Has("GiftCounter"))
            level.GiftBoxHits = string.Join(',', Enumerable.Repeat(HitsOfGiftBox, giftBoxes));
        if (Has(LevelId.Locks) && !document.Has("LockCounter"))
            level.LockKeyCounts = KeysOfLock;
        if ((Has(LevelId.GoodBug) || Has(LevelId.GoodEgg)) && !document.Has("posBugMove"))
            level.GoodBugInterval = MovesOfGoodBug;

        bool Has(int thing) => ids.Exists(id => ThingForm.Of(id)?.Id == thing);
    }
}
