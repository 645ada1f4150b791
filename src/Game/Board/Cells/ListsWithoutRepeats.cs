namespace Pelloria.Game;

/// <summary>
/// For lists that hold everything at most once. Unlike a set, they keep the order in which things came.
/// </summary>
public static class ListsWithoutRepeats
{
    /// <returns>False if the list has it already.</returns>
    public static bool AddOnce<T>(this List<T> list, T item)
    {
        if (list.Contains(item))
            return false;
        list.Add(item);
        return true;
    }
}
