using System.Collections;
using System.Globalization;

namespace Pelloria.Game.Tests;

/// <summary>Puts a board into a state that play would take long to reach.</summary>
public static class BoardFields
{
    /// <param name="name">Of a field of the board or of one of its parts.</param>
    public static void Set(this Board board, string name, object value) =>
        NamedFields.Set(
            board,
            name,
            value is IEnumerable list and not string
                ? string.Join(',', list.Cast<object>().Select(Write))
                : Write(value)
        );

    /// <summary>The value of a field as a text; lists have commas between their entries.</summary>
    public static string Read(this Board board, string name) => NamedFields.Read(board, name);

    /// <summary>
    /// What the board has counted for an order of <see cref="OrderId"/>, whether the level asks for it or not.
    /// </summary>
    public static int Counted(this Board board, int order) => Order.All[order].TallyOn(board).Count;

    private static string Write(object value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;
}
