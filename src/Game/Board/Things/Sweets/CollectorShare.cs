using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What one collector, such as a jar, is offered of a cleared sweet. A doughnut counts for several sweets, which
/// several collectors may share.
/// </summary>
/// <param name="UnitsLeft">
/// How many sweets are left when its turn comes. It may need fewer, and passes on the rest.
/// </param>
/// <param name="NeedsAfter">How many it still needs with these.</param>
internal readonly record struct CollectorShare(SceneObject Collector, int UnitsLeft, int NeedsAfter)
{
    /// <summary>
    /// Shares out sweets until none is left, first to the one that needs least. 5 sweets for needs of 3 and 4 make
    /// (first, 5, 0) and (second, 2, 2).
    /// </summary>
    /// <param name="fits">Whether a collector takes such sweets.</param>
    internal static List<CollectorShare> Distribute(int units, List<SceneObject> collectors, Predicate<SceneObject> fits)
    {
        var waiting = collectors
            .Where(one => one != null && fits(one))
            .Select(one => (Collector: one, Needs: one.GetNumber(Board.NeedPart) ?? 0))
            .Where(one => one.Needs > 0)
            .OrderBy(one => one.Needs);

        List<CollectorShare> shares = [];
        var left = units;
        foreach (var (collector, needs) in waiting)
        {
            shares.Add(new CollectorShare(collector, left, Math.Max(needs - left, 0)));
            left -= needs;
            if (left <= 0)
                break;
        }

        return shares;
    }
}
