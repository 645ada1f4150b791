namespace Pelloria.Engine;

/// <summary>
/// The children of an object. Of the same depth, later ones are drawn over earlier ones. Walking the list is safe while
/// children are added, moved or destroyed: a walk sees the children as they were when it began.
/// </summary>
public sealed class ChildList : IReadOnlyList<SceneObject>
{
    private SceneObject[] items = [];

    /// <summary>A walk may still go over the present array. The next change is made in a copy.</summary>
    private bool mayBeWalked;

    public int Count { get; private set; }

    public SceneObject this[int index] =>
        index < Count ? items[index] : throw new ArgumentOutOfRangeException(nameof(index));

    public Enumerator GetEnumerator()
    {
        mayBeWalked = true;
        return new Enumerator(items, Count);
    }

    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => GetEnumerator();

    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The children without a guard against changes; for engine loops that run no game code.</summary>
    internal ReadOnlySpan<SceneObject> Unguarded => items.AsSpan(0, Count);

    internal int IndexOf(SceneObject item)
    {
        // The newest child is the likeliest to be asked for.
        for (var i = Count - 1; i >= 0; i--)
            if (ReferenceEquals(items[i], item))
                return i;
        return -1;
    }

    /// <summary>Puts a child at the end of the list.</summary>
    internal void Add(SceneObject item) => Insert(Count, item);

    internal void Insert(int index, SceneObject item)
    {
        if (Count == items.Length)
            Reallocate(Math.Max(4, Count * 2));
        else if (mayBeWalked)
            Reallocate(items.Length);
        Array.Copy(items, index, items, index + 1, Count - index);
        items[index] = item;
        Count++;
    }

    internal void Remove(SceneObject item)
    {
        var index = IndexOf(item);
        if (index < 0)
            return;
        if (mayBeWalked)
            Reallocate(items.Length);
        Count--;
        Array.Copy(items, index + 1, items, index, Count - index);
        items[Count] = null!;
    }

    /// <summary>Goes on with a copy of the array.</summary>
    private void Reallocate(int size)
    {
        var next = new SceneObject[size];
        Array.Copy(items, next, Count);
        items = next;
        mayBeWalked = false;
    }

    public struct Enumerator(SceneObject[] items, int count) : IEnumerator<SceneObject>
    {
        private int index = -1;

        public readonly SceneObject Current => items[index];

        readonly object System.Collections.IEnumerator.Current => Current;

        public bool MoveNext() => ++index < count;

        public void Reset() => index = -1;

        public readonly void Dispose() { }
    }
}
