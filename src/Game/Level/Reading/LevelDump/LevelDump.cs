using System.Globalization;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists as text what has been read from a level: first the cells and what lies on them, then the public fields of the
/// board, the controller and the screen, and all fields of the board's parts, if their value differs from that of a new
/// object, see <see cref="ChangedFields"/>.
/// </summary>
public static class LevelDump
{
    public static string Write()
    {
        var text = new StringBuilder();
        WriteGrid(text, "codes", cell => cell.Code.ToString(CultureInfo.InvariantCulture));
        WriteGrid(text, "board", CasePiece.Write);

        // What the parts of the board know is in private fields. The moves that MoveSearch has found
        // depend on chance, not on the level.
        var (board, controller) = (Board.Instance!, LevelController.Instance!);
        var readParts = board.MakeAllParts().Where(part => part is not MoveSearch);
        var fieldsOfParts = readParts.SelectMany(part => ChangedFields.Of(part, withPrivate: true));
        WriteFields(text, board, ChangedFields.Of(board).Concat(fieldsOfParts));
        WriteFields(text, controller, ChangedFields.Of(controller));
        WriteFields(text, LevelReader.Instance!, FindingsOf(LevelReader.Instance!));
        WriteFields(text, LevelScreen.Instance!, ChangedFields.Of(LevelScreen.Instance!));
        // The same text on every system.
        return text.ToString().ReplaceLineEndings("\n");
    }

    private static void WriteGrid(StringBuilder text, string title, Func<Cell, string> write)
    {
        text.AppendLine(title);
        foreach (var row in Board.Instance!.Grid.Rows)
            text.AppendLine(string.Join(' ', row.Select(cell => write(cell).PadLeft(2))));
    }

    private static void WriteFields(
        StringBuilder text,
        Component component,
        IEnumerable<(string Name, string Value)> fields
    )
    {
        text.AppendLine(component.GetType().Name);
        foreach (var (name, value) in fields.OrderBy(field => field.Name, StringComparer.OrdinalIgnoreCase))
            text.AppendLine($"  {name} = {value}");
    }

    /// <summary>What the reader knows of the rows of things, besides what lies on the board now.</summary>
    private static IEnumerable<(string Name, string Value)> FindingsOf(LevelReader reader)
    {
        if (reader.Builder is not { } builder)
            yield break;
        yield return ("contents", DumpedValue.Of(builder.Contents.ThingsById));
        if (builder.FirstColours is { } colours)
            yield return ("sameColourGroups", DumpedValue.Of(colours.Fixed.SameColourGroups));
    }
}
