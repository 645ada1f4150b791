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

    /// <summary>Belongs to the shape. Documents write shape 3 as 103, and a plain size as it is.</summary>
    internal bool IsSize { get; init; }

    /// <summary>Stands between two objects. With ';' each of them may have several numbers.</summary>
    internal char Between { get; init; } = ',';

    /// <summary>The property of an object, as it is typed.</summary>
    internal abstract ref string TextOf(LargeObject thing);

    /// <returns>The entry of an object.</returns>
    internal string Write(LargeObject thing)
    {
        var text = TextOf(thing);
        if (Between == ';')
            text = text.Replace('/', ',');
        // Beside the number of a shape the width may be left at 0.
        var isShape = IsSize && text != "0" && ((ShapedObject)thing).HasShape;
        return isShape ? ShapeMark.Add(text) : text;
    }

    /// <param name="entry">null if the document has none for this object.</param>
    internal virtual void Read(LargeObject thing, string? entry)
    {
        var text = entry ?? Pad;
        TextOf(thing) = IsSize ? ShapeMark.Remove(text) : text;
    }
}

/// <param name="text">Leads to the property of an object.</param>
internal class ObjectElement<T>(string name, TextIn<T> text) : ObjectElement(name)
    where T : LargeObject
{
    internal override ref string TextOf(LargeObject thing) => ref text((T)thing);
}

/// <summary>The first size of a kind. It says whether an object has a shape or is a rectangle.</summary>
internal sealed class ShapeElement : ObjectElement<ShapedObject>
{
    internal ShapeElement(string name)
        : base(name, thing => ref thing.Shape) => IsSize = true;

    internal override void Read(LargeObject thing, string? entry)
    {
        base.Read(thing, entry);
        if (entry is not null)
            ((ShapedObject)thing).HasShape = ShapeMark.IsBefore(entry);
    }
}
