namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// What the plays of each level showed: a file with a row for each level, beside the plan. The game's lists of hard
/// levels follow from it.
/// </summary>
public sealed class ResultTable
{
    private const string Head = "level,moves or seconds,simple player wins %,good player wins %,things,plays";

    private readonly string file;

    /// <summary>The rows by the names of their levels. Short names come first, so that 9 stands before 10.</summary>
    private readonly SortedDictionary<string, ResultRow> rows = new(
        Comparer<string>.Create((one, other) => (one.Length, one).CompareTo((other.Length, other)))
    );

    public ResultTable(string file)
    {
        this.file = file;
        ReadFile();
    }

    public IReadOnlyCollection<ResultRow> Rows => rows.Values;

    /// <summary>
    /// Also called before every change: another workshop may be at other levels. Where a merge has left two rows of a
    /// level, the one with more plays counts.
    /// </summary>
    private void ReadFile()
    {
        rows.Clear();
        if (!File.Exists(file))
            return;
        foreach (var row in File.ReadLines(file).Skip(1).Select(ResultRow.Parse))
        {
            var isOutdated = rows.TryGetValue(row.Level, out var known) && known.Plays > row.Plays;
            if (!isOutdated)
                rows[row.Level] = row;
        }
    }

    // ---- Changes ----

    public void Note(Tuned made)
    {
        lock (rows)
        {
            using var turn = TakeTurn();
            ReadFile();
            rows[made.Level] = ResultRow.Of(made);
            // Whoever reads meanwhile sees the whole table, old or new.
            var next = file + ".next";
            File.WriteAllLines(next, rows.Values.Select(row => row.Text).Prepend(Head));
            File.Move(next, file, overwrite: true);
        }
    }

    /// <summary>
    /// Waits until no other workshop writes the table. They are kept waiting until the result is disposed.
    /// </summary>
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
                    bufferSize: 1,
                    FileOptions.DeleteOnClose
                );
            }
            catch (IOException)
            {
                Thread.Sleep(pause);
            }
        }
    }

    // ---- Questions ----

    /// <returns>null for a level that was not made yet.</returns>
    public ResultRow? Find(string level)
    {
        lock (rows)
            return rows.GetValueOrDefault(level);
    }

    /// <summary>
    /// The share that a simple player wins of a tournament's level, in per cent, for its harder form. null for any
    /// other level, and before the first form was made.
    /// </summary>
    public int? WinsOfFirstForm(PlannedLevel level) =>
        level.Event is { IsUpper: true }
            ? Find(level.Name.Replace(PlannedLevel.UpperEnding, "", StringComparison.Ordinal))?.SimpleWins
            : null;

    // ---- The game's lists ----

    internal void WriteGrades(WorkshopPlan plan, string folder) =>
        Grades.Write(
            rows.Values.ToDictionary(row => PlannedLevel.ToNumber(row.Level), row => row.SimpleWins),
            plan,
            folder
        );

    /// <summary>Writes those of the tournaments. Only levels that were made take part.</summary>
    public void WriteEventGrades(IEnumerable<PlannedLevel> events, string folder) =>
        Grades.WriteEvents(
            events
                .Where(level => level.Event is { IsUpper: false } && rows.ContainsKey(level.Name))
                .Select(level => (level, rows[level.Name].SimpleWins)),
            folder
        );
}
