namespace Pelloria.Game;

/// <summary>
/// An element of level documents that has one property of all objects of a kind, such as the colours of all honeycombs:
/// "2,3,1" if the first one has colour 2, the second 3 and the third 1.
/// </summary>
internal abstract class ObjectElement(string name)
{
    internal string Name => name;

    /// <summary>The property of objects for which the document has no entry.</summary>
    internal string ValueIfMissing { get; init; } = EditorLevel.NotSet;

    /// <summary>Whether an object is only saved if it has a number for this property.</summary>
    internal bool IsRequired { get; init; } = true;

    /// <summary>Whether each object may have several numbers, as in "1,2;3": 1 and 2 for the first one.</summary>
    internal bool HasSeveralNumbers { get; init; }

    /// <summary>Stands between two objects.</summary>
    internal char Separator => HasSeveralNumbers ? ';' : ',';

    /// <summary>The property of an object, as designers type it: "1/2" or "1,2" for several numbers.</summary>
    internal abstract string TextOf(LargeObject thing);

    /// <returns>The entry of an object.</returns>
    internal abstract string Write(LargeObject thing);

    /// <param name="entry">null if the document has none for this object.</param>
    internal abstract void Read(LargeObject thing, string? entry);
}

/// <summary>An <see cref="ObjectElement"/> of one type of objects.</summary>
/// <param name="property">The field of an object with the property: it can be read and set.</param>
internal class ObjectElement<T>(string name, TextRef<T> property) : ObjectElement(name)
    where T : LargeObject
{
    internal sealed override string TextOf(LargeObject thing) => property((T)thing);

    internal sealed override string Write(LargeObject thing) => WriteEntry((T)thing);

    internal sealed override void Read(LargeObject thing, string? entry) => ReadEntry((T)thing, entry);

    /// <summary>Documents have commas between the numbers of an object. They stay when it is read again.</summary>
    protected virtual string WriteEntry(T thing) =>
        HasSeveralNumbers ? property(thing).Replace('/', ',') : property(thing);

    protected virtual void ReadEntry(T thing, string? entry)
    {
        property(thing) = entry ?? ValueIfMissing;
    }
}
