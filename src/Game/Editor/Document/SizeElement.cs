namespace Pelloria.Game;

/// <summary>
/// An element of level documents that has a size of all objects of a kind: the number of a shape, or a side of a
/// rectangle. Documents write shape 3 as 103, and a side as it is.
/// </summary>
internal sealed class SizeElement(string name, TextIn<ShapedObject> text) : ObjectElement<ShapedObject>(name, text)
{
    /// <summary>The first size of a kind. It says whether an object has a shape or is a rectangle.</summary>
    internal bool IsFirst { get; init; }

    internal override string Write(LargeObject thing)
    {
        var size = TextOf(thing);
        // Beside the number of a shape the width may be left at 0.
        var isShape = ((ShapedObject)thing).HasShape && size != "0";
        return isShape ? ShapeMark.Add(size) : size;
    }

    internal override void Read(LargeObject thing, string? entry)
    {
        TextOf(thing) = ShapeMark.Remove(entry ?? ValueIfMissing);
        if (IsFirst && entry is not null)
            ((ShapedObject)thing).HasShape = ShapeMark.IsBefore(entry);
    }
}
