namespace Pelloria.Game;

/// <summary>
/// An element of level documents that has one property of all objects of a kind, such as the colours of all honeycombs:
/// "2,3,1".
/// </summary>
internal abstract class ObjectElement(string name)
{
    internal string Name => name;

    /// <summary>What objects get for which a document has no entry.</summary>
    internal string Pad { get; init; } = EditorLevel.NotSet;

    /// <summary>An object without this property is not saved.</summary>
    internal bool IsKey { get; init; } = true;

    /// <summary>Stands between two objects. With ';' each of them may have several numbers.</summary>
    internal char Between { get; init; } = ',';

    /// <summary>The property of an object, as it is typed.</summary>
    internal abstract ref string TextOf(LargeObject thing);

    /// <returns>The entry of an object.</returns>
    internal virtual string Write(LargeObject thing)
    {
        var text = TextOf(thing);
        return Between == ';' ? text.Replace('/', ',') : text;
    }

    /// <param name="entry">null if the document has none for this object.</param>
    internal virtual void Read(LargeObject thing, string? entry) => TextOf(thing) = entry ?? Pad;
}

/// <param name="text">Leads to the property of an object.</param>
internal class ObjectElement<T>(string name, TextIn<T> text) : ObjectElement(name)
    where T : LargeObject
{
    internal override ref string TextOf(LargeObject thing) => ref text((T)thing);
}
