using System.Globalization;

namespace Pelloria.Tools.LevelCheck;

/// <summary>The plays of a level as one line, and a line for each kind of fault.</summary>
internal static class Report
{
    public const string Head =
        "level   won  moves left   stars 1  2  3 (%)   winners' scores 10%  50%  90%   cascade  choice  idle drought narrow barren  opened filled kinds   close: won lost (%)  left open by losers, faults";

    /// <summary>
    /// A play was close when its winner had so few moves left, or its loser so small a share of the goals.
    /// </summary>
    private const int FewMoves = 3;

    private const double LittleLeft = 0.1;

    public static string Of(List<PlayResult> plays)
    {
        var sound = plays.FindAll(play => play.Fault is null);
        var won = sound.FindAll(play => play.Won);
        var scores = won.Select(play => play.Score).Order().ToList();
        var missing = sound
            .Where(play => !play.Won)
            .GroupBy(play => play.Missing)
            .OrderByDescending(group => group.Count())
            .Select(group => $"{group.Count()}x {group.Key}");
        var line = string.Create(
            CultureInfo.InvariantCulture,
            $"{Path.GetFileNameWithoutExtension(plays[0].Level),5} {Share(won.Count, sound.Count),4}%  {Average(won),10:0.0}      {Reached(1),3} {Reached(2),3} {Reached(3),3}           "
                + $"{At(0.1),13} {At(0.5),6} {At(0.9),6}   {plays.Max(play => play.LongestCascade),7}  {Mean(play => play.Choice),6:0.0}  "
                + $"{Percent(play => play.Idle),3}% {Mean(play => play.Drought),7:0.0} {Percent(play => play.Narrow),5}% {Percent(play => play.Barren),5}%  {Mean(play => play.Opened),6:0} {Percent(play => play.Filled),5}% {Mean(play => play.Kinds),5:0}   "
                + $"{Share(won.Count(play => play.MovesLeft <= FewMoves), won.Count),10} {Share(sound.Count(play => !play.Won && play.Left <= LittleLeft), sound.Count - won.Count),4}      {string.Join(", ", missing)}"
        );
        var faults = plays
            .Where(play => play.Fault is not null)
            .GroupBy(play => play.Fault![..Math.Min(play.Fault!.Length, 60)])
            .Select(group => $"      FAULT {group.Count()}x, seed {group.First().Seed}: {group.First().Fault}\n");
        return line.TrimEnd() + "\n" + string.Concat(faults);

        double Mean(Func<PlayResult, double> measure) => sound.Select(measure).DefaultIfEmpty().Average();
        int Percent(Func<PlayResult, double> measure) => (int)Math.Round(Mean(measure) * 100);
        int Reached(int stars) => Share(won.Count(play => play.Stars >= stars), won.Count);
        int At(double share) => scores.Count == 0 ? 0 : scores[(int)(share * (scores.Count - 1))];
    }

    private static int Share(int part, int all) => all == 0 ? 0 : part * 100 / all;

    private static double Average(List<PlayResult> won) => won.Count == 0 ? 0 : won.Average(play => play.MovesLeft);
}
