using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Picks from lists by chance.</summary>
public static class ListExtensions
{
    /// <param name="removes">Takes what was picked out of the list, so that it isn't picked twice.</param>
    /// <returns>Null (or 0) if the list is empty.</returns>
    public static T? GetRandom<T>(this IList<T>? list, bool removes = false)
    {
        if (list is null || list.Count == 0)
            return default;
        var index = Chance.Range(0, list.Count);
        var picked = list[index];
        if (removes)
            list.RemoveAt(index);
        return picked;
    }
}
