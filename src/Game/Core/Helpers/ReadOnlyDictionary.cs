/*
 * Passes reads on to the wrapped dictionary, which is held by reference and not copied, so key
 * comparison and enumeration order are those of the wrapped one. The members that write throw
 * before it is touched.
 */
using System.Collections;

namespace Nookery.Game;

/// <summary>A view of a dictionary that shows its later changes and refuses to make any.</summary>
public sealed class ReadOnlyDictionary<TKey, TValue>(IDictionary<TKey, TValue> _dictionary) : IDictionary<TKey, TValue>
{
    public ICollection<TKey> Keys => _dictionary.Keys;
    public ICollection<TValue> Values => _dictionary.Values;
    public int Count => _dictionary.Count;
    /// <summary>
    /// True even when the wrapped dictionary can be written to, so a caller that tests this first
    /// is spared the exception.
    /// </summary>
    public bool IsReadOnly => true;

    /// <summary>
    /// Built anew at each use, so that every throw has an exception with its own stack trace.
    /// </summary>
    static NotSupportedException Refusal => new("This dictionary is read-only");

    public TValue this[TKey key]
    {
        get => _dictionary[key];
        set => throw Refusal;
    }

    public bool ContainsKey(TKey key) => _dictionary.ContainsKey(key);

    public bool TryGetValue(TKey key, out TValue value) => _dictionary.TryGetValue(key, out value!);

    public bool Contains(KeyValuePair<TKey, TValue> item) => _dictionary.Contains(item);

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) => _dictionary.CopyTo(array, arrayIndex);

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => _dictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void Add(TKey key, TValue value) => throw Refusal;

    public void Add(KeyValuePair<TKey, TValue> item) => throw Refusal;

    public bool Remove(TKey key) => throw Refusal;

    public bool Remove(KeyValuePair<TKey, TValue> item) => throw Refusal;

    public void Clear() => throw Refusal;
}
