namespace Pelloria.Game;

/// <summary>
/// An element of level documents with the shapes of all objects of a kind, or with their sizes, which very old files
/// have instead. "10" marks a shape (<see cref="ShapePrefix"/>):
/// <list type="bullet">
/// <item>A cone of shape 3 has "103" in "coneSizeRow", and once more in "coneSizeCol". The game's own levels have "0"
/// there.</item>
/// <item>A rectangle of 2 rows and 4 columns has "2" in the first of them, and "4" in the second.</item>
/// </list>
/// </summary>
internal sealed class SizeElement(string name, SizeRole role, TextRef<ShapedObject> property)
    : ObjectElement<ShapedObject>(name, property)
{
    /// <summary>
    /// Nothing was chosen in the editor, or it is the width of a shape in one of the game's own levels. Documents have
    /// no mark before it.
    /// </summary>
    private const string Unset = "0";

    internal SizeRole Role => role;

    protected override string WriteEntry(ShapedObject thing)
    {
        var number = base.WriteEntry(thing);
        var isShape = thing.HasShape && number != Unset;
        return isShape ? ShapePrefix.Add(number) : number;
    }

    protected override void ReadEntry(ShapedObject thing, string? entry)
    {
        base.ReadEntry(thing, entry is null ? null : ShapePrefix.Remove(entry));
        if (role == SizeRole.ShapeOrRows && entry is not null)
            thing.HasShape = ShapePrefix.HasPrefix(entry);
    }
}

/// <summary>What an element says of each object.</summary>
internal enum SizeRole
{
    /// <summary>The mark of this number decides whether the object has a shape.</summary>
    ShapeOrRows,

    ShapeOrColumns,

    /// <summary>What holds the scoops of a cone. Documents mark it like a shape.</summary>
    Variation,
}
