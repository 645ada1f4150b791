namespace Pelloria.Tools.LevelWorkshop;

/// <summary>How hard a level should be. All shares are from 0 to 1.</summary>
/// <param name="LeastWins">The share of plays that a simple player should win at least.</param>
/// <param name="Wins">The share that would be best.</param>
/// <param name="Moves">How many moves such a level should take.</param>
/// <param name="LeastGoodWins">The share that a good player should win at least.</param>
internal sealed record Aim(
    double LeastWins,
    double Wins,
    double MostWins,
    double Moves,
    double LeastGoodWins = 0.85,
    double MostGoodWins = 1
)
{
    /// <param name="winsOfFirstForm">
    /// For the harder form of a tournament's level: what a simple player wins of the first one, in per cent.
    /// </param>
    internal static Aim Of(PlannedLevel level, int? winsOfFirstForm)
    {
        var aim = Of(level.Difficulty, tournamentLength: level.Event?.Length);
        if (level.Event is not { IsUpper: true })
            return aim;
        return aim.Harder(winsOfFirstForm is { } percentage ? percentage / 100.0 : aim.Wins);
    }

    private static Aim Of(Difficulty difficulty, int? tournamentLength) =>
        (difficulty, tournamentLength) switch
        {
            // Whoever loses one of the five levels has to begin with the first one again.
            (Difficulty.Hard, 5) => new Aim(LeastWins: 0.58, Wins: 0.65, MostWins: 0.72, Moves: 21, LeastGoodWins: 0.7),
            (_, 5) => new Aim(0.8, 0.86, 0.92, Moves: 18),
            (Difficulty.Hard, 10) => new Aim(0.27, 0.35, 0.43, Moves: 24, LeastGoodWins: 0.5),
            // The page of content/levels has these three for levels by hand.
            (Difficulty.Hard, _) => new Aim(0.16, 0.27, 0.35, Moves: 25, LeastGoodWins: 0.5, MostGoodWins: 0.75),
            (Difficulty.Easy, _) => new Aim(0.86, 0.92, 1, Moves: 17),
            _ => new Aim(0.57, 0.73, 0.85, Moves: 20),
        };

    /// <param name="winsOfFirstForm">From 0 to 1.</param>
    private Aim Harder(double winsOfFirstForm)
    {
        const double step = 0.15,
            margin = 0.05,
            leastWins = 0.15;
        var wins = Math.Max(winsOfFirstForm - step, leastWins);
        return this with
        {
            LeastWins = wins - margin,
            Wins = wins,
            MostWins = wins + margin,
            LeastGoodWins = Math.Min(LeastGoodWins, wins + step),
        };
    }
}
