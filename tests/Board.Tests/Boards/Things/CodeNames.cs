using System.Reflection;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Level files and written boards have numbers for all that is on a board. Tests write its name instead, which this
/// translates.
/// </summary>
internal static class CodeNames
{
    /// <summary>Kinds of things, like "Key" for <see cref="PieceKind.Key"/>.</summary>
    internal static readonly Dictionary<string, int> Kinds = ConstantsOf(typeof(PieceKind));

    /// <summary>What a level can ask the player to collect, like "Sweet3".</summary>
    internal static readonly Dictionary<string, int> Orders = ConstantsOf(typeof(OrderId));

    /// <summary>The goals of a level, like "Jelly".</summary>
    internal static readonly Dictionary<string, int> Objectives = ConstantsOf(typeof(Objective));

    /// <summary>What a cell is made of.</summary>
    internal static readonly Dictionary<string, int> Cells = new(ConstantsOf(typeof(CellCode)))
    {
        ["."] = CellCode.Plain,
        // Where CellCode names only the ends of a run of codes, this is the cover with one layer and no jelly below it.
        ["Stone"] = CellCode.LastStone,
        ["VacantStone"] = CellCode.LastVacantStone,
        ["Cloud"] = CellCode.FirstCloud,
        ["Wired"] = CellCode.LastWired,
        // And some others that tests need.
        ["WiredStrongJelly"] = CellCode.FirstWired,
        ["DoubleStone"] = CellCode.TwoStones,
    };

    /// <summary>
    /// Many covers have three codes in a row, by what lies below them. These are added to the first one:
    /// <c>StoneCode.Two + OverJelly</c>.
    /// </summary>
    internal const int OverStrongJelly = 0,
        OverJelly = 1,
        OverPlain = 2;

    private static Dictionary<string, int> ConstantsOf(Type names) =>
        names
            .GetFields(BindingFlags.Public | BindingFlags.Static)
            .ToDictionary(field => field.Name, field => (int)field.GetRawConstantValue()!);
}
