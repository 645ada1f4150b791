namespace Pelloria.Game;

/// <summary>
/// A kind of object that covers several cells, such as cones: which of them a level has, and how documents write them.
/// Each kind stands with its settings in a file of the folder `Things`.
/// </summary>
internal sealed partial class LargeObjectKind
{
    private readonly FlagOf? used;
    private readonly Func<EditorLevel, IReadOnlyList<LargeObject>> objects;
    private readonly bool isWhole;

    /// <param name="name">What its elements with rows and columns are called, without the "X" and the "Y" at their
    /// ends.</param>
    /// <param name="used">The switch of the kind; null where each filled object counts.</param>
    /// <param name="isWhole">Whether the game refuses objects that stick out of the board. Others it cuts at the
    /// edge.</param>
    private LargeObjectKind(
        string name,
        FlagOf? used,
        Func<EditorLevel, IReadOnlyList<LargeObject>> objects,
        bool isWhole,
        IEnumerable<ObjectElement<LargeObject>> elements
    )
    {
        (Name, this.used, this.objects, this.isWhole) = (name, used, objects, isWhole);
        Elements = [new(name + "X", thing => ref thing.Row), new(name + "Y", thing => ref thing.Column), .. elements];
    }

    private static LargeObjectKind Make<T>(
        string name,
        FlagOf? used,
        Func<EditorLevel, List<T>> objects,
        bool isWhole,
        ObjectElement<T>[] elements
    )
        where T : LargeObject
    {
        return new(name, used, objects, isWhole, elements.Select(OfAnyObject));

        static ObjectElement<LargeObject> OfAnyObject(ObjectElement<T> element) =>
            new(
                element.Name,
                thing => ref element.Text((T)thing),
                element.Pad,
                element.IsKey,
                element.IsSize,
                element.Between
            );
    }

    /// <summary>Such as "coneBlock". Designers are told this name, too.</summary>
    internal string Name { get; }

    /// <summary>In the order of the document; the first two have the rows and the columns.</summary>
    internal ObjectElement<LargeObject>[] Elements { get; }

    /// <summary>All kinds, in the order of the document.</summary>
    internal static LargeObjectKind[] All =>
        [
            Birds,
            Honeycombs,
            IceCakes,
            BigBombRings,
            JamPlates,
            Popsicles,
            BigBombs,
            Cones,
            BigWorms,
            PositiveAreas,
            HiddenObjects,
            BossRockets,
            Worms,
        ];

    // ---- Which objects a level has ----

    internal bool IsOn(EditorLevel level) => used is null || used(level);

    /// <summary>Changes the switch of the kind. Positive areas have none.</summary>
    internal void SetOn(EditorLevel level, bool isOn)
    {
        if (used is not null)
            used(level) = isOn;
    }

    /// <summary>Objects that say all that the game needs. What is no number counts as not said.</summary>
    internal List<LargeObject> Complete(EditorLevel level)
    {
        var keys = Array.FindAll(Elements, element => element.IsKey);
        return
        [
            .. objects(level).Where(thing => Array.TrueForAll(keys, key => key.Text(thing).ToIntOrDefault(-1) >= 0)),
        ];
    }

    /// <summary>Objects that say where they are, whatever else they say.</summary>
    internal IEnumerable<LargeObject> Placed(EditorLevel level) =>
        objects(level).Where(thing => thing.Place is ( >= 0, >= 0));

    /// <summary>The objects that are saved: those that the game can read and show.</summary>
    internal List<LargeObject> Saved(EditorLevel level, SavedBoard board) =>
        IsOn(level) ? Complete(level).FindAll(thing => Fits(thing, board)) : [];

    /// <summary>
    /// After a row has gone, some objects lie outside. The editor keeps them, the game could not read them.
    /// </summary>
    internal bool Fits(LargeObject thing, SavedBoard board)
    {
        var cells = thing.CellsOnBoard;
        return isWhole
            ? cells.Length > 0 && Array.TrueForAll(cells, board.IsInside)
            : Array.Exists(cells, board.IsInside);
    }

    // ---- As documents write them ----

    /// <summary>
    /// The first size says whether an object has a shape or is a rectangle. null for kinds without any.
    /// </summary>
    private ObjectElement<LargeObject>? FirstSize => Array.Find(Elements, element => element.IsSize);

    internal static string Write(ObjectElement<LargeObject> element, LargeObject thing)
    {
        var text = element.Text(thing);
        if (element.Between == ';')
            text = text.Replace('/', ',');
        // Beside the number of a shape the width may be left at 0.
        var isShape = element.IsSize && text != "0" && ((ShapedObject)thing).HasShape;
        return isShape ? ShapeMark.Add(text) : text;
    }

    /// <summary>Gives each object its entry of an element.</summary>
    internal void Read(EditorLevel level, ObjectElement<LargeObject> element, List<string> entries)
    {
        foreach (var (i, thing) in objects(level).Index())
        {
            var entry = i < entries.Count ? entries[i] : element.Pad;
            element.Text(thing) = element.IsSize ? ShapeMark.Remove(entry) : entry;
        }

        if (element != FirstSize)
            return;
        foreach (var (thing, entry) in objects(level).Zip(entries))
            ((ShapedObject)thing).HasShape = ShapeMark.IsBefore(entry);
    }
}
