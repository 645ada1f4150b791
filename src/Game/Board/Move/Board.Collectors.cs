using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Collectors on the board get what they wait for: the one that needs least first. Their need ("hide") falls at once,
/// the number that players see when the small copy lands.
/// </summary>
public partial class Board
{
    internal const string Need = "hide";
    internal const float FlightDepth = -7.5f;

    /// <summary>Serves collectors as long as there are units; each gets what it needs.</summary>
    /// <param name="all">With what each of them needs; who needs nothing is left out.</param>
    /// <param name="serve">Takes the collector, the units still to place, and what it needs after them.</param>
    internal static void Serve<T>(IEnumerable<(T Collector, int Needs)> all, int units, Action<T, int, int> serve)
    {
        var left = units;
        foreach (var (collector, needs) in all.Where(one => one.Needs > 0).OrderBy(one => one.Needs).ToList())
        {
            serve(collector, left, Math.Max(needs - left, 0));
            left -= needs;
            if (left <= 0) return;
        }
    }

    internal static IEnumerable<(SceneObject, int)> Needing(List<SceneObject> collectors, Predicate<SceneObject> fits) =>
        collectors.Where(one => one != null && fits(one)).Select(one => (one, one.CountOf(Need) ?? 0));

    internal static void SendInto(SceneObject copy, Vector3 place, float scale, float time, float delay, Action land)
    {
        copy.DoScale(scale, time).SetDelay(delay).SetEase(Ease.Linear);
        copy.DoMove(place, time).SetDelay(delay).SetEase(Ease.Linear).OnComplete(land);
    }
}
