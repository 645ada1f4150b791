namespace Pelloria.Tools.LevelCheck;

/// <summary>Sums up the plays of a level in one line, with another one for each kind of fault.</summary>
internal sealed class Report
{
    /// <summary>
    /// Each column is as wide as its heading, with the spaces before it. What is measured from "choice" to "kinds"
    /// stands in <see cref="PlayResult"/>.
    /// </summary>
    private static readonly (string Heading, Func<Report, FormattableString> Text)[] Columns =
    [
        ("level", report => $"{Path.GetFileNameWithoutExtension(report.all[0].Level)}"),
        ("  won", report => $"{Share(report.won.Count, report.faultless.Count)}%"),
        (" moves left", report => $"{report.won.Select(play => play.MovesLeft).DefaultIfEmpty().Average():0.0}"),
        (" stars 1", report => $"{report.ShareWithStars(1)}"),
        ("  2", report => $"{report.ShareWithStars(2)}"),
        ("  3", report => $"{report.ShareWithStars(3)}"),
        ("(%) winners' scores 10%", report => $"{report.ScoreAt(0.1)}"),
        ("   50%", report => $"{report.ScoreAt(0.5)}"),
        ("   90%", report => $"{report.ScoreAt(0.9)}"),
        ("  cascade", report => $"{report.all.Max(play => play.LongestCascade)}"),
        (" choice", report => $"{report.Mean(play => play.Choice):0.0}"),
        (" idle", report => $"{report.Percent(play => play.Idle)}%"),
        ("drought", report => $"{report.Mean(play => play.Drought):0.0}"),
        ("narrow", report => $"{report.Percent(play => play.Narrow)}%"),
        ("barren", report => $"{report.Percent(play => play.Barren)}%"),
        (" opened", report => $"{report.Mean(play => play.Opened):0}"),
        ("filled", report => $"{report.Percent(play => play.Filled)}%"),
        ("kinds", report => $"{report.Mean(play => play.Kinds):0}"),
        ("  close: won", report => $"{report.ShareOfCloseWins}"),
        ("lost", report => $"{report.ShareOfCloseLosses}"),
    ];

    private readonly List<PlayResult> all,
        faultless,
        won,
        lost;

    private Report(List<PlayResult> plays)
    {
        all = plays;
        faultless = plays.FindAll(play => play.Fault is null);
        won = faultless.FindAll(play => play.Won);
        lost = faultless.FindAll(play => !play.Won);
    }

    /// <summary>The line above those of all levels.</summary>
    internal static string Head =>
        string.Join(' ', Columns.Select(column => column.Heading)) + " (%)  left open by losers, faults";

    /// <param name="plays">Of one level. Those that ended with a fault only count for its cascades.</param>
    internal static string Of(List<PlayResult> plays)
    {
        var report = new Report(plays);
        var columns = Columns.Select(column =>
            FormattableString.Invariant(column.Text(report)).PadLeft(column.Heading.Length)
        );
        var line = $"{string.Join(' ', columns)}      {string.Join(", ", report.LeftByLosers())}";
        return line.TrimEnd() + "\n" + string.Concat(report.FaultLines());
    }

    // ---- What stands in the columns ----

    private int ShareWithStars(int stars) => Share(won.Count(play => play.Stars >= stars), won.Count);

    /// <returns>The score that so large a share of the winners does not pass.</returns>
    private int ScoreAt(double share)
    {
        List<int> scores = [.. won.Select(play => play.Score).Order()];
        return scores.Count == 0 ? 0 : scores[(int)(share * (scores.Count - 1))];
    }

    private int ShareOfCloseWins
    {
        get
        {
            // The page of content/levels explains the column "close" with this number.
            const int fewMoves = 3;
            return Share(won.Count(play => play.MovesLeft <= fewMoves), won.Count);
        }
    }

    private int ShareOfCloseLosses
    {
        get
        {
            // The page of content/levels says "a tenth".
            const double smallShareOfGoals = 0.1;
            return Share(lost.Count(play => play.GoalsLeft <= smallShareOfGoals), lost.Count);
        }
    }

    private double Mean(Func<PlayResult, double> measure) => faultless.Select(measure).DefaultIfEmpty().Average();

    private int Percent(Func<PlayResult, double> measure) => (int)Math.Round(Mean(measure) * 100);

    /// <returns>In per cent.</returns>
    private static int Share(int part, int all) => all == 0 ? 0 : part * 100 / all;

    // ---- What stands behind and below them ----

    /// <returns>Such as "3x jelly", what was missing most often first.</returns>
    private IEnumerable<string> LeftByLosers() =>
        lost.GroupBy(play => play.Missing)
            .OrderByDescending(group => group.Count())
            .ThenBy(group => group.Key, StringComparer.Ordinal)
            .Select(group => $"{group.Count()}x {group.Key}");

    private IEnumerable<string> FaultLines()
    {
        // Faults that begin alike are one kind.
        const int beginning = 60;
        return all
            .Where(play => play.Fault is not null)
            .GroupBy(play => play.Fault![..Math.Min(play.Fault!.Length, beginning)])
            .Select(group => $"      FAULT {group.Count()}x, seed {group.First().Seed}: {group.First().Fault}\n");
    }
}
