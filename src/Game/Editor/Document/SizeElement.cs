namespace Pelloria.Game;

/// <summary>
/// An element of level documents that says which shape the objects of a kind have. Documents write "103" for shape 3. A
/// cone of this shape has it in the elements "coneSizeRow" and "coneSizeCol", and its flavour in "coneVariationId".
/// <para>In very old files objects are rectangles: then the first two say how many rows and columns they have, without
/// the mark "10".</para>
/// </summary>
internal sealed class SizeElement(string name, SizeRole role, TextRef<ShapedObject> property)
    : ObjectElement<ShapedObject>(name, property)
{
    /// <summary>A width that was never set.</summary>
    private const string NoShape = "0";

    internal SizeRole Role => role;

    protected override string WriteEntry(ShapedObject thing)
    {
        var size = base.WriteEntry(thing);
        var isShape = thing.HasShape && size != NoShape;
        return isShape ? ShapePrefix.Add(size) : size;
    }

    protected override void ReadEntry(ShapedObject thing, string? entry)
    {
        base.ReadEntry(thing, entry is null ? null : ShapePrefix.Remove(entry));
        if (role == SizeRole.Shape && entry is not null)
            thing.HasShape = ShapePrefix.HasPrefix(entry);
    }
}

/// <summary>Which of an object's sizes an element has.</summary>
internal enum SizeRole
{
    /// <summary>The shape, or the rows of a rectangle. Its mark tells which of the two it is.</summary>
    Shape,

    /// <summary>The number of the shape once more, or the columns of a rectangle.</summary>
    Width,

    /// <summary>Further numbers that documents mark like shapes.</summary>
    Variation,
}
