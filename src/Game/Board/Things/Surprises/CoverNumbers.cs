namespace Pelloria.Game;

/// <summary>
/// In the middle of a level, stones, wire or jelly may appear on a cell (<see cref="SurpriseCovers"/>). Levels name
/// them by numbers of their own, which are turned into codes of cells here.
/// </summary>
internal static class CoverNumbers
{
    internal const int Tray = 27,
        FirstWafer = 29;

    /// <summary>
    /// The code that the cell gets for each number. Where several numbers share a row, this is the code of the first,
    /// and those of the others follow it: 1 is two layers of stone over strong jelly, 2 over jelly, and 3 over none.
    /// </summary>
    private static readonly (int First, int Last, int Code)[] Covers =
    [
        // An empty cell.
        (0, 0, CellCode.VacantPlain),
        // Stones of two layers and of one, first over a sweet, then without one.
        (1, 3, StoneCode.Two),
        (4, 6, StoneCode.One),
        (7, 9, StoneCode.VacantTwo),
        (10, 12, StoneCode.VacantOne),
        // Wire over a sweet.
        (13, 15, CellCode.FirstWired),
        // Jelly alone.
        (16, 16, CellCode.StrongJelly),
        (17, 17, CellCode.Jelly),
        (18, 18, CellCode.VacantStrongJelly),
        (19, 19, CellCode.VacantJelly),
        // Stacks of six layers to one.
        (21, 21, LayerStacks.CodeOf(6)),
        (22, 22, LayerStacks.CodeOf(5)),
        (23, 23, LayerStacks.CodeOf(4)),
        (24, 24, LayerStacks.CodeOf(3)),
        (25, 25, LayerStacks.CodeOf(2)),
        (26, 26, LayerStacks.CodeOf(1)),
        // A tray.
        (Tray, Tray, CellCode.TrayOrWeb),
        // Wafers of three layers, over a sweet and without one.
        (FirstWafer, 31, CellCode.FirstWafer),
        (32, 34, CellCode.FirstVacantWafer),
    ];

    /// <param name="cover">Of the numbers above. The others, such as 20 and 28, stand for obstacles
    /// (<see cref="SurpriseObstacles"/>).</param>
    internal static int CodeOf(int cover)
    {
        foreach (var (first, last, code) in Covers)
            if (cover >= first && cover <= last)
                return code + (cover - first);
        throw new ArgumentOutOfRangeException(nameof(cover), cover, "is no cover");
    }
}
