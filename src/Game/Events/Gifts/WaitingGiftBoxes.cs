namespace Pelloria.Game;

/// <summary>The gift boxes of the road that are still to be won or opened, and which of them was won last.</summary>
internal sealed class WaitingGiftBoxes
{
    private List<LevelGiftBox> boxes = [];

    /// <summary>The level of the box that was won last; 0 before the first one.</summary>
    private int wonLevel;

    /// <summary>In the order of their levels.</summary>
    public IReadOnlyList<LevelGiftBox> All => boxes;

    /// <summary>The box that has been won and waits to be opened. Once it has been removed there is none.</summary>
    public LevelGiftBox? Won => FindByLevel(wonLevel);

    /// <param name="level">The level that earns the box.</param>
    public LevelGiftBox? FindByLevel(int level) => boxes.Find(box => box.Level == level);

    /// <param name="others">In the order of their levels.</param>
    public void ReplaceWith(List<LevelGiftBox> others) => boxes = others;

    /// <summary>The event is over. No box of the next one counts as won.</summary>
    public void Clear() => (boxes, wonLevel) = ([], 0);

    public void MarkWon(int level) => wonLevel = level;

    public void Remove(LevelGiftBox box) => boxes.Remove(box);

    /// <summary>
    /// Boxes whose levels lie behind the player have been won. If there are several, only the last one is kept. It is
    /// the best: wood comes first, then silver, then gold.
    /// </summary>
    /// <returns>The others, which are lost.</returns>
    public List<LevelGiftBox> KeepLastWon()
    {
        var won = boxes.FindAll(box => box.Level < UserProfile.LastUnlockedLevel);
        if (won.Count == 0)
            return [];
        wonLevel = won[^1].Level;
        var overtaken = won.GetRange(0, won.Count - 1);
        boxes.RemoveAll(overtaken.Contains);
        return overtaken;
    }
}
