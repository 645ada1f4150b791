using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Picks from lists by chance.</summary>
public static class ListExtensions
{
    /// <returns>Null (or 0) if the list is empty.</returns>
    public static T? GetRandom<T>(this IList<T>? list) =>
        list is null || list.Count == 0 ? default : list[Chance.Range(0, list.Count)];

    /// <summary>Takes what it picks out of the list, so that it isn't picked twice.</summary>
    /// <returns>Null (or 0) if the list is empty.</returns>
    public static T? TakeRandom<T>(this IList<T> list)
    {
        if (list.Count == 0)
            return default;
        var index = Chance.Range(0, list.Count);
        var picked = list[index];
        list.RemoveAt(index);
        return picked;
    }
}
