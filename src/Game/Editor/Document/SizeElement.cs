namespace Pelloria.Game;

/// <summary>
/// An element of level documents with a size of all objects of a kind. It is the number of a shape, which documents
/// mark: "103" for shape 3. In very old files objects are rectangles, and it is the length of a side: "3".
/// </summary>
internal sealed class SizeElement(string name, TextIn<ShapedObject> text) : ObjectElement<ShapedObject>(name, text)
{
    /// <summary>
    /// Whether objects go by this element in their <see cref="ShapedObject.HasShape"/>. Each kind has one such element.
    /// </summary>
    internal bool TellsShape { get; init; }

    internal override string Write(LargeObject thing)
    {
        var size = base.Write(thing);
        // The number stands in two elements, and the second one may have been left at 0.
        var isShape = ((ShapedObject)thing).HasShape && size != "0";
        return isShape ? ShapeMark.Add(size) : size;
    }

    internal override void Read(LargeObject thing, string? entry)
    {
        base.Read(thing, entry is null ? null : ShapeMark.Remove(entry));
        if (TellsShape && entry is not null)
            ((ShapedObject)thing).HasShape = ShapeMark.IsBefore(entry);
    }
}
