namespace Pelloria.Game;

/// <summary>
/// The <see cref="CellCode"/> of a cell under stones, by their number. What lies below them has its code, too: each
/// name stands for stones over strong jelly, the next code for the same over jelly, and the one after that for none.
/// </summary>
/// <remarks>So two stones over a sweet are 9, 10 and 11, and 10 says that jelly lies below them.</remarks>
internal static class StoneCode
{
    // ---- Over a sweet ----

    internal const int Four = 3;
    internal const int Three = 6;
    internal const int Two = 9;
    internal const int One = 12;

    // ---- Over a vacant cell ----

    /// <summary>Only 22 and 23 are stones: 21 itself means snow (<see cref="SnowOnBoard"/>).</summary>
    internal const int VacantFour = 21;

    internal const int VacantThree = 24;
    internal const int VacantTwo = 27;
    internal const int VacantOne = 30;
}
