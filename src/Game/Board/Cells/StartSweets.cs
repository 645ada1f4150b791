namespace Pelloria.Game;

/// <summary>
/// Says which cells of a level begin with a sweet. The others are empty, or have something else on them.
/// </summary>
public static class StartSweets
{
    /// <param name="code">Of the cell, see <see cref="CellCode"/>.</param>
    public static bool StartsWithSweet(int code) => !CellCode.IsHole(code) && !IsVacant(code) && !HoldsOtherThing(code);

    /// <summary>Empty, whatever covers the cell.</summary>
    private static bool IsVacant(int code) =>
        CellCode.IsVacant(code)
        || code == CellCode.Snow
        || CellCode.IsVacantStone(code)
        || CellCode.IsVacantSpreadJam(code)
        || CellCode.IsVacantWafer(code);

    private static bool HoldsOtherThing(int code) =>
        CellCode.IsCloud(code)
        || code is CellCode.ChocolateFactory or CellCode.TrayOrWeb or CellCode.DoubleWeb or CellCode.StarExit;
}
