using System.Globalization;
using System.Reflection;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists as text what has been read from a level: first the cells and what lies on them, then every field of the board,
/// its things, the controller and the screen whose value differs from that of a new object. So a new field is listed
/// by itself. Only for a new class of things, <see cref="DumpedValue"/> has to know what to write.
/// </summary>
public static class LevelDump
{
    /// <summary>
    /// Fields that are left out: the two grids at the beginning say the same. They are private, and so are named as
    /// text. If one of them gets another name, it appears in the list until that name stands here.
    /// </summary>
    private static readonly HashSet<string> FieldsInGrids =
    [
        "rows",
        "usableAtStart",
        "spares",
    ];

    public static string Write()
    {
        var text = new StringBuilder();
        WriteGrid(text, "codes", cell => cell.Code.ToString(CultureInfo.InvariantCulture));
        WriteGrid(text, "board", CasePiece.Write);

        // What the parts of the board know is in private fields. The moves that MoveSearch has found
        // depend on chance, not on the level.
        var (board, controller) = (Board.Instance!, LevelController.Instance!);
        var readParts = board.MakeAllParts().Where(part => part is not MoveSearch);
        var fieldsOfParts = readParts.SelectMany(part => ChangedFields(part, BindingFlags.NonPublic));
        WriteFields(text, board, ChangedFields(board).Concat(fieldsOfParts));
        WriteFields(text, controller, ChangedFields(controller));
        WriteFields(text, LevelReader.Instance!, FindingsOf(LevelReader.Instance!));
        WriteFields(text, LevelScreen.Instance!, ChangedFields(LevelScreen.Instance!));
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
        if (reader.Building is not { } building)
            yield break;
        yield return ("contents", DumpedValue.Of(building.Contents.Ids));
        if (building.FirstColours is { } colours)
            yield return ("sameColourGroups", DumpedValue.Of(colours.Fixed.SameColourGroups));
    }

    /// <summary>What an object knows, as far as a new one does not know it yet.</summary>
    /// <param name="more">Adds private fields to the public ones.</param>
    private static IEnumerable<(string Name, string Value)> ChangedFields(object owner, BindingFlags more = default) =>
        owner is IWrittenAsLists part ? FilledLists(part) : FieldsUnlikeNew(owner, more);

    private static IEnumerable<(string Name, string Value)> FilledLists(IWrittenAsLists part) =>
        part.WrittenLists.Where(list => list.Entries.Any()).Select(list => (list.Name, DumpedValue.Of(list.Entries)));

    /// <summary>The fields whose values differ from those of a new object.</summary>
    private static IEnumerable<(string Name, string Value)> FieldsUnlikeNew(object owner, BindingFlags more)
    {
        var fresh = Activator.CreateInstance(owner.GetType())!;
        const BindingFlags publicFields = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        foreach (var field in owner.GetType().GetFields(publicFields | more))
        {
            if (FieldsInGrids.Contains(field.Name))
                continue;
            var value = DumpedValue.Of(field.GetValue(owner));
            if (value != DumpedValue.Of(field.GetValue(fresh)))
                yield return (NameOf(field), value);
        }
    }

    /// <summary>
    /// The compiler makes a field such as "&lt;DollsLeft&gt;k__BackingField" for a property. It is listed by the name
    /// of the property.
    /// </summary>
    private static string NameOf(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
