using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Says how much a board must differ from those of other levels, the nearer the more.</summary>
/// <param name="neighbours">The boards of all other levels.</param>
/// <param name="leniency">
/// From 0 to <see cref="MostLeniency"/>. Above 0 the rules are weaker, for levels on which nothing else fits.
/// </param>
internal sealed class LookRules(IReadOnlyList<Neighbour> neighbours, int leniency)
{
    internal const int MostLeniency = 2;

    /// <summary>
    /// Levels of an episode. Boards further away are only compared if their places are of the same kind.
    /// </summary>
    private const int Episode = UserProfile.LevelsPerEpisode;

    private const int HalfEpisode = Episode / 2;

    /// <summary>The twenty levels before, and the twenty after.</summary>
    private readonly List<Neighbour> around = [.. neighbours.Where(other => other.Distance <= HalfEpisode)];

    internal int Leniency => leniency;

    /// <summary>Whether the board of a near level meets a condition.</summary>
    /// <param name="distance">Up to 20 levels away.</param>
    internal bool AnyWithin(int distance, Func<BoardLook, bool> condition) =>
        around.Exists(other => other.Distance <= distance && condition(other.Look));

    /// <summary>How many of the forty levels around have places of a kind.</summary>
    internal int CountAround(string kind) => around.Count(other => other.Look.Kind == kind);

    /// <returns>
    /// How much the board differs from the most similar one among near levels and places of its kind, from 0 to 1; null
    /// if it breaks a rule.
    /// </returns>
    internal double? DifferenceOf(BoardLook look)
    {
        const int near = 10;
        const double bonusOfFar = 0.2;
        var least = 1.0;
        foreach (var other in neighbours)
        {
            if (FindObjection(look, other, leniency) is not null)
                return null;
            if (other.Distance <= near || look.Kind == other.Look.Kind)
            {
                var bonus = other.Distance > Episode ? bonusOfFar : 0;
                least = Math.Min(least, look.DistanceTo(other.Look) + bonus);
            }
        }

        return least;
    }

    /// <summary>
    /// What two boards have in common that they should not have so near to each other; null if nothing.
    /// </summary>
    internal static string? FindObjection(BoardLook look, Neighbour other, int leniency)
    {
        const int restOfWall = 20;
        var isSameKind = look.Kind.Length > 0 && look.Kind == other.Look.Kind;
        if (other.Distance > Episode && !isSameKind)
            return null;
        var isSameWall = look.Wall != 0 && look.Wall == other.Look.Wall;
        if (isSameKind && isSameWall && other.Distance <= restOfWall && leniency < MostLeniency)
            return "the same place and wall";
        if (look.DistanceTo(other.Look) < LeastDifference(other.Distance) * (1 - 0.25 * leniency))
            return "nearly the same board";

        var isNextLevel = other.Distance == 1;
        if (!isNextLevel || leniency > 0)
            return null;
        if (look.Goals == other.Look.Goals)
            return "the same goals";
        return isSameWall ? "the same wall" : null;
    }

    /// <summary>See <see cref="BoardLook.DistanceTo(BoardLook)"/>.</summary>
    private static double LeastDifference(int distance) =>
        distance switch
        {
            1 => 0.55,
            <= Episode => 0.3,
            <= 400 => 0.25,
            _ => 0.2,
        };
}

/// <summary>The board of another level.</summary>
/// <param name="Distance">How many levels away it is.</param>
internal readonly record struct Neighbour(int Distance, BoardLook Look);
