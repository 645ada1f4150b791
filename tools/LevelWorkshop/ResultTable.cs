using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// What the plays of each level showed, kept beside the plan. The game's lists of hard levels follow from it.
/// </summary>
public sealed class ResultTable
{
    private const string Head = "level,moves or seconds,simple player wins %,good player wins %,things,plays";

    private readonly string file;
    private readonly SortedDictionary<string, string> rows = new(
        Comparer<string>.Create((one, other) => (one.Length, one).CompareTo((other.Length, other)))
    );

    public ResultTable(string file)
    {
        this.file = file;
        Read();
    }

    /// <summary>The columns of each level.</summary>
    public IEnumerable<string[]> Rows => rows.Values.Select(row => row.Split(','));

    /// <summary>
    /// Also before every change: another workshop may be at other levels. Where a merge has left two rows of a level,
    /// more plays tell the newer one.
    /// </summary>
    private void Read()
    {
        rows.Clear();
        foreach (var line in File.Exists(file) ? File.ReadLines(file).Skip(1) : [])
            if (
                line.Split(',')[0] is var level
                && !(rows.TryGetValue(level, out var known) && PlaysOf(known) > PlaysOf(line))
            )
                rows[level] = line;
    }

    /// <summary>Older rows do not say how many plays they come from.</summary>
    private static int PlaysOf(string row) =>
        row.Split(',') is [_, _, _, _, _, var plays] ? PlannedLevel.ToNumber(plays) : 0;

    public void Note(Tuned made)
    {
        lock (rows)
        {
            using var turn = TakeTurn();
            Read();
            rows[made.Level] = string.Create(
                CultureInfo.InvariantCulture,
                $"{made.Level},{made.Limit},{made.SimpleWins},{made.GoodWins},{made.Things},{made.Plays}"
            );
            // Whoever reads meanwhile sees the whole table, old or new.
            var next = file + ".next";
            File.WriteAllLines(next, rows.Values.Prepend(Head));
            File.Move(next, file, overwrite: true);
        }
    }

    /// <summary>Among the workshops that are at work side by side.</summary>
    private FileStream TakeTurn()
    {
        const int pause = 10;
        while (true)
        {
            try
            {
                return new FileStream(
                    file + ".lock",
                    FileMode.OpenOrCreate,
                    FileAccess.ReadWrite,
                    FileShare.None,
                    1,
                    FileOptions.DeleteOnClose
                );
            }
            catch (IOException)
            {
                Thread.Sleep(pause);
            }
        }
    }

    /// <summary>
    /// What is on a level's board, which may be less than the plan wants, and how many plays told how hard it is.
    /// </summary>
    public (string Things, int Plays)? Find(string level)
    {
        lock (rows)
            return rows.TryGetValue(level, out var row) && row.Split(',') is [_, _, _, _, var things, ..]
                ? (things, PlaysOf(row))
                : null;
    }

    /// <summary>
    /// What a simple player wins of the first form of a tournament's level; none for any other level.
    /// </summary>
    public int? WinsOfFirst(PlannedLevel level)
    {
        lock (rows)
        {
            return
                level.Event is { IsUpper: true }
                && rows.TryGetValue(
                    level.Name.Replace(PlannedLevel.UpperEnding, "", StringComparison.Ordinal),
                    out var row
                )
                ? WinsOf(new(level.Name, row))
                : null;
        }
    }

    public void WriteGrades(string folder) =>
        Grades.Write(rows.ToDictionary(row => PlannedLevel.ToNumber(row.Key), WinsOf), folder);

    /// <summary>Of the tournaments; only levels that have been made take part.</summary>
    public void WriteEventGrades(IEnumerable<PlannedLevel> events, string folder) =>
        Grades.WriteEvents(
            events
                .Where(level => level.Event is { IsUpper: false } && rows.ContainsKey(level.Name))
                .Select(level => (level, WinsOf(new(level.Name, rows[level.Name])))),
            folder
        );

    private static int WinsOf(KeyValuePair<string, string> row) => PlannedLevel.ToNumber(row.Value.Split(',')[2]);
}
