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

    /// <summary>
    /// Stands between two objects. Where each of them may have several numbers, it is ';': "1,2;3".
    /// </summary>
    internal char Separator { get; init; } = ',';

    private bool HasSeveralNumbers => Separator == ';';

    /// <summary>The property of an object, as designers type it: "1/2" or "1,2" for several numbers.</summary>
    internal abstract string TextOf(LargeObject thing);

    protected abstract void SetText(LargeObject thing, string text);

    /// <returns>The entry of an object.</returns>
    internal virtual string Write(LargeObject thing)
    {
        var text = TextOf(thing);
        return HasSeveralNumbers ? text.Replace('/', ',') : text;
    }

    /// <param name="entry">null if the document has none for this object.</param>
    internal virtual void Read(LargeObject thing, string? entry) => SetText(thing, entry ?? ValueIfMissing);
}

/// <param name="text">Leads to the property of an object.</param>
internal class ObjectElement<T>(string name, TextIn<T> text) : ObjectElement(name)
    where T : LargeObject
{
    internal override string TextOf(LargeObject thing) => text((T)thing);

    protected override void SetText(LargeObject thing, string value)
    {
        ref var property = ref text((T)thing);
        property = value;
    }
}
