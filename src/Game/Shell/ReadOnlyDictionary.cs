/*
 * Forwards each read to the wrapped dictionary and keeps no copy, so later changes that the owner
 * makes to the source show through here, while each changing member throws what Refusal builds.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Pelloria.Game;

/// <summary>
/// Lets others look into a dictionary without being able to change it. For callers that ask for the whole interface of
/// a dictionary; every change throws.
/// </summary>
public sealed class ReadOnlyDictionary<TKey, TValue>(IDictionary<TKey, TValue> source) : IDictionary<TKey, TValue>
    where TKey : notnull
{
    public ICollection<TKey> Keys => source.Keys;

    public ICollection<TValue> Values => source.Values;

    public int Count => source.Count;

    /// <summary>
    /// True whatever the source says, so that a caller can ask before it tries a change and gets
    /// the exception.
    /// </summary>
    public bool IsReadOnly => true;

    public TValue this[TKey key]
    {
        get => source[key];
        // Throws for a key that exists as well as for a new one; the source is not touched.
        set => throw Refusal();
    }

    public bool ContainsKey(TKey key) => source.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => source.TryGetValue(key, out value);

    public bool Contains(KeyValuePair<TKey, TValue> item) => source.Contains(item);

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) => source.CopyTo(array, arrayIndex);

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => source.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Add(TKey key, TValue value) => throw Refusal();

    public void Add(KeyValuePair<TKey, TValue> item) => throw Refusal();

    /// <summary>
    /// Throws even if the key is absent, where a usual dictionary would return false.
    /// </summary>
    public bool Remove(TKey key) => throw Refusal();

    public bool Remove(KeyValuePair<TKey, TValue> item) => throw Refusal();

    public void Clear() => throw Refusal();

    /// <summary>
    /// Returns the exception instead of throwing it, so that members with a result, such as Remove,
    /// can be a single throw expression.
    /// </summary>
    private static NotSupportedException Refusal() => new("This dictionary is read-only");
}
