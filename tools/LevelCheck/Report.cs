using System.Globalization;

namespace Pelloria.Tools.LevelCheck;

/// <summary>Sums up the plays of a level in one line, with another one for each kind of fault.</summary>
internal static class Report
{
    /// <summary>
    /// Names the columns of all these lines. What is measured from "choice" to "kinds" stands in
    /// <see cref="PlayResult"/>.
    /// </summary>
    public const string Head =
        "level   won  moves left   stars 1  2  3 (%)   winners' scores 10%  50%  90%   cascade"
        + "  choice  idle drought narrow barren  opened filled kinds"
        + "   close: won lost (%)  left open by losers, faults";

    /// <summary>
    /// A play was close when its winner had so few moves left, or its loser so small a share of the goals.
    /// </summary>
    private const int FewMoves = 3;

    private const double LittleLeft = 0.1;

    /// <param name="plays">Of one level. Those that ended with a fault only count for its cascades.</param>
    public static string Of(List<PlayResult> plays)
    {
        var sound = plays.FindAll(play => play.Fault is null);
        var won = sound.FindAll(play => play.Won);
        var lost = sound.FindAll(play => !play.Won);
        var movesLeft = won.Select(play => play.MovesLeft).DefaultIfEmpty().Average();
        string[] columns =
        [
            $"{Path.GetFileNameWithoutExtension(plays[0].Level),5} {Share(won.Count, sound.Count),4}%",
            string.Create(CultureInfo.InvariantCulture, $"  {movesLeft,10:0.0}"),
            StarsAndScores(won),
            $"   {plays.Max(play => play.LongestCascade),7}",
            Liveliness(sound),
            $"   {Share(won.Count(play => play.MovesLeft <= FewMoves), won.Count),10}",
            $" {Share(lost.Count(play => play.Left <= LittleLeft), lost.Count),4}",
            $"      {string.Join(", ", LeftByLosers(lost))}",
        ];
        return string.Concat(columns).TrimEnd() + "\n" + string.Concat(FaultLines(plays));
    }

    private static string StarsAndScores(List<PlayResult> won)
    {
        List<int> scores = [.. won.Select(play => play.Score).Order()];
        return $"      {WithStars(1),3} {WithStars(2),3} {WithStars(3),3}"
            + $"           {ScoreAt(0.1),13} {ScoreAt(0.5),6} {ScoreAt(0.9),6}";

        int WithStars(int stars) => Share(won.Count(play => play.Stars >= stars), won.Count);
        int ScoreAt(double share) => scores.Count == 0 ? 0 : scores[(int)(share * (scores.Count - 1))];
    }

    private static string Liveliness(List<PlayResult> sound)
    {
        return string.Create(
            CultureInfo.InvariantCulture,
            $"  {Mean(play => play.Choice),6:0.0}  {Percent(play => play.Idle),3}% {Mean(play => play.Drought),7:0.0}"
                + $" {Percent(play => play.Narrow),5}% {Percent(play => play.Barren),5}%"
                + $"  {Mean(play => play.Opened),6:0} {Percent(play => play.Filled),5}% {Mean(play => play.Kinds),5:0}"
        );

        double Mean(Func<PlayResult, double> measure) => sound.Select(measure).DefaultIfEmpty().Average();
        int Percent(Func<PlayResult, double> measure) => (int)Math.Round(Mean(measure) * 100);
    }

    /// <returns>Such as "3x jelly", what was missing most often first.</returns>
    private static IEnumerable<string> LeftByLosers(List<PlayResult> lost) =>
        lost.GroupBy(play => play.Missing)
            .OrderByDescending(group => group.Count())
            .Select(group => $"{group.Count()}x {group.Key}");

    private static IEnumerable<string> FaultLines(List<PlayResult> plays)
    {
        // Faults that begin alike are one kind.
        const int beginning = 60;
        return plays
            .Where(play => play.Fault is not null)
            .GroupBy(play => play.Fault![..Math.Min(play.Fault!.Length, beginning)])
            .Select(group => $"      FAULT {group.Count()}x, seed {group.First().Seed}: {group.First().Fault}\n");
    }

    /// <returns>In per cent.</returns>
    private static int Share(int part, int all) => all == 0 ? 0 : part * 100 / all;
}
