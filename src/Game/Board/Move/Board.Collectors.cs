using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shares out cleared sweets among the jars and other collectors on the board, which wait for sweets of their colour.
/// The one that needs least comes first. Its need falls at once; the number that players see falls when a small copy of
/// the sweet has landed.
/// </summary>
public partial class Board
{
    /// <summary>The hidden text below a collector with the number of sweets that it still needs.</summary>
    internal const string Need = "hide";

    /// <summary>Where small copies fly: in front of all that lies on the board.</summary>
    internal const float FlightDepth = -7.5f;

    /// <summary>Shares out sweets until none is left.</summary>
    /// <param name="all">The collectors, and how many sweets each of them needs.</param>
    /// <param name="units">How many sweets there are: a sweet with a badge counts for several.</param>
    /// <param name="serve">Called with a collector, the sweets that are left for it, and what it needs after them. With
    /// 5 sweets for needs of 3 and 4: (first, 5, 0), then (second, 2, 2).</param>
    internal static void Serve<T>(IEnumerable<(T Collector, int Needs)> all, int units, Action<T, int, int> serve)
    {
        var waiting = all.Where(one => one.Needs > 0).OrderBy(one => one.Needs).ToList();
        var left = units;
        foreach (var (collector, needs) in waiting)
        {
            var needsAfter = Math.Max(needs - left, 0);
            serve(collector, left, needsAfter);
            left -= needs;
            if (left <= 0)
                return;
        }
    }

    /// <summary>The collectors that fit, with what each of them needs.</summary>
    internal static IEnumerable<(SceneObject, int)> Needing(
        List<SceneObject> collectors,
        Predicate<SceneObject> fits
    ) => collectors.Where(one => one != null && fits(one)).Select(one => (one, one.CountOf(Need) ?? 0));

    /// <summary>Lets a small copy fly into a collector.</summary>
    internal static void SendInto(SceneObject copy, Vector3 place, float scale, float time, float delay, Action land)
    {
        copy.DoScale(scale, time).SetDelay(delay).SetEase(Ease.Linear);
        copy.DoMove(place, time).SetDelay(delay).SetEase(Ease.Linear).OnComplete(land);
    }
}
