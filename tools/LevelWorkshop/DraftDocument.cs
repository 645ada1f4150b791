using System.Text;
using System.Text.RegularExpressions;
using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Writes a <see cref="Draft"/> as the document of a level.</summary>
internal static partial class DraftDocument
{
    /// <summary>The plays of the <see cref="Tuner"/> find the right numbers and put them here.</summary>
    private const int Limit = 60;

    private const string Stars = "10000,20000,30000";

    internal static string Write(Draft draft)
    {
        StringBuilder text = new();
        Add(0, $"<!-- {draft.Place.Kind}: {draft.Idea} -->");
        Add(0, "<Level>");
        foreach (var element in Elements(draft))
            Add(1, element);
        AddRows("Block", draft.Codes, draft.Outline.Rows);
        if (draft.Ids.Count > 0)
            AddRows("Candy", draft.Ids, rows: draft.Ids.Keys.Max(cell => cell.Row) + 1);
        Add(0, "</Level>");
        return text.ToString();

        void Add(int depth, string line) => text.Append(' ', depth * 2).Append(line).Append('\n');

        void AddRows(string element, Dictionary<Cell, int> values, int rows)
        {
            Add(1, $"<{element}>");
            for (var row = 0; row < rows; row++)
                Add(2, $"<{element}Tag>{JoinRow(draft.Outline, values, row)}</{element}Tag>");
            Add(1, $"</{element}>");
        }
    }

    /// <summary>Reads the kind of <see cref="Place"/> from the comment with which the documents here begin.</summary>
    /// <returns>"" for a level that was made by hand.</returns>
    internal static string FindPlaceKind(string document) => KindInComment().Match(document).Value;

    [GeneratedRegex(@"(?<=^<!-- )\w+(?=: )")]
    private static partial Regex KindInComment();

    private static IEnumerable<string> Elements(Draft draft)
    {
        yield return $"<NoOfColors>{draft.Palette.Length}</NoOfColors>";
        yield return $"<Star>{Stars}</Star>";
        yield return draft.IsTimed
            ? $"<Mode>Time</Mode><TotalTime>{Limit}</TotalTime>"
            : $"<Mode>Moves</Mode><NoOfMoves>{Limit}</NoOfMoves>";
        yield return $"<Objectives>{string.Join(',', AskedFor(draft.FinalObjectives))}</Objectives>";
        if (draft.FinalOrders is { Count: > 0 } orders)
            yield return $"<Orders><No>{string.Join(',', orders.Select(order => order.Id))}</No>"
                + $"<Counts>{string.Join(',', orders.Select(order => order.Count))}</Counts></Orders>";
        // Of a hundred rockets, 70 strike what the level asks for, 5 specials, 20 obstacles, and 5 other sweets.
        // The 2 stands in txt_pwrPurchse6 and help_rocket_box_own, too.
        yield return "<SquareMatchUpdate>2-70/5/20/5</SquareMatchUpdate>";
        foreach (var line in draft.Lines)
            yield return line;
        // Belts run by the clock only where the player does.
        if (draft.Place.Lanes.Count > 0)
            yield return $"<SwipeMode>{(draft.IsTimed ? 1 : 0)}</SwipeMode>";
    }

    /// <returns>For each objective, up to the last one that is needed, whether the level has it.</returns>
    private static IEnumerable<bool> AskedFor(SortedSet<int> objectives)
    {
        const int least = 5;
        return Enumerable.Range(0, Math.Max(least, objectives.Max + 1)).Select(objectives.Contains);
    }

    private static string JoinRow(Outline outline, Dictionary<Cell, int> values, int row) =>
        string.Join(
            ',',
            Enumerable.Range(0, outline.Columns).Select(column => values.GetValueOrDefault(new Cell(row, column)))
        );
}
