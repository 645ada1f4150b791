namespace Pelloria.Game;

/// <summary>Leads to a text of a level, to read or to set it.</summary>
internal delegate ref string TextOf(EditorLevel level);

/// <summary>Leads to a switch of a level.</summary>
internal delegate ref bool FlagOf(EditorLevel level);

/// <summary>
/// One property of the objects of a kind, such as their rows: the element of the document, and the list of the level
/// with an entry for each object.
/// </summary>
/// <param name="Pad">What slots beyond the document hold.</param>
/// <param name="IsKey">An object without it is not saved.</param>
/// <param name="IsSize">A size in cells, or the number of a shape. The document writes shape 3 as 103.</param>
internal sealed record SlotList(
    string Element,
    Func<EditorLevel, List<string>> Of,
    string Pad = EditorLevel.NotSet,
    bool IsKey = true,
    bool IsSize = false,
    char Between = ','
);

/// <summary>
/// A kind of object that covers several cells, such as cones. A level has a number of slots for each kind, and each
/// property of the kind is a list with an entry for each slot. Each kind stands with its settings in a file of the
/// folder `Things`.
/// </summary>
/// <param name="Used">The switch of the kind; null where each filled slot counts.</param>
/// <param name="Lists">The first two are the rows and the columns of the objects. In documents they end in "X" and
/// "Y".</param>
/// <param name="Cells">What the object of a slot covers, counted from its place.</param>
/// <param name="IsShape">For each slot, whether its sizes are numbers of shapes. Needed where there are sizes.</param>
internal sealed partial record SlotGroup(
    FlagOf? Used,
    SlotList[] Lists,
    Func<EditorLevel, int, (int Row, int Column)[]> Cells,
    Func<EditorLevel, List<bool>>? IsShape = null,
    int Slots = EditorLevel.Slots
)
{
    /// <summary>The game refuses those that stick out of the board; others it cuts at the edge.</summary>
    internal bool IsWhole { get; init; }

    /// <summary>All kinds, in the order of the document.</summary>
    internal static SlotGroup[] All =>
        [
            Birds,
            Honeycombs,
            Rings,
            BigBombRings,
            JamSlices,
            Popsicles,
            BigBombs,
            Cones,
            BigWorms,
            PositiveAreas,
            HiddenObjects,
            Bears,
            Worms,
        ];

    /// <summary>
    /// In documents this stands before the number of a shape: "103" is shape 3, and "3" a size of three cells.
    /// </summary>
    internal const string ShapeMark = "10";

    private static bool HasShapeMark(string entry) => entry.ToIntOrDefault(0) > 100;

    private static string WithoutShapeMark(string entry) => entry.Trim()[ShapeMark.Length..];

    private static int Number(List<string> texts, int slot) => texts[slot].ToIntOrDefault(0);

    /// <summary>The element of their rows without its "X": "coneBlock".</summary>
    internal string Name => Lists[0].Element[..^1];

    // ---- Which objects a level has ----

    internal bool IsOn(EditorLevel level) => Used is not { } used || used(level);

    /// <summary>Slots that say all that an object needs. What is no number counts as not said.</summary>
    internal List<int> Complete(EditorLevel level)
    {
        var keys = Lists.Where(list => list.IsKey).Select(list => list.Of(level)).ToArray();
        return
        [
            .. Enumerable
                .Range(0, Slots)
                .Where(slot => Array.TrueForAll(keys, key => slot < key.Count && key[slot].ToIntOrDefault(-1) >= 0)),
        ];
    }

    /// <summary>Slots that say where the object is, whatever else they say.</summary>
    internal IEnumerable<int> Placed(EditorLevel level) =>
        Enumerable.Range(0, Slots).Where(slot => Place(level, slot) is ( >= 0, >= 0));

    /// <summary>Slots of the objects that are saved: those that the game can read and show.</summary>
    internal List<int> Saved(EditorLevel level, SavedBoard board) =>
        IsOn(level) ? Complete(level).FindAll(slot => Fits(level, slot, board)) : [];

    // ---- Where they are ----

    /// <summary>The cell from which the object is counted.</summary>
    internal (int Row, int Column) Place(EditorLevel level, int slot) =>
        (Lists[0].Of(level)[slot].ToIntOrDefault(-1), Lists[1].Of(level)[slot].ToIntOrDefault(-1));

    /// <summary>The cells of the board that an object covers, also those beyond the edge.</summary>
    internal (int Row, int Column)[] CellsOnBoard(EditorLevel level, int slot)
    {
        var (row, column) = Place(level, slot);
        return Array.ConvertAll(Cells(level, slot), cell => (row + cell.Row, column + cell.Column));
    }

    /// <summary>
    /// After a row has gone, some objects lie outside. The editor keeps them, the game could not read them.
    /// </summary>
    internal bool Fits(EditorLevel level, int slot, SavedBoard board)
    {
        var cells = CellsOnBoard(level, slot);
        return IsWhole
            ? cells.Length > 0 && Array.TrueForAll(cells, board.IsInside)
            : Array.Exists(cells, board.IsInside);
    }

    // ---- As documents write them ----

    internal string Write(EditorLevel level, SlotList list, int slot)
    {
        var text = list.Of(level) is var texts && slot < texts.Count ? texts[slot] : list.Pad;
        if (list.Between == ';')
            text = text.Replace('/', ',');
        // Beside the number of a shape the width may be left at 0.
        return list.IsSize && text != "0" && IsShape!(level)[slot] ? ShapeMark + text : text;
    }

    /// <summary>Takes the entries of one property; slots beyond them stay open.</summary>
    internal void Read(EditorLevel level, SlotList list, IEnumerable<string> entries)
    {
        var isFirstSize = list == Array.Find(Lists, one => one.IsSize);
        var texts = list.Of(level);
        texts.Clear();
        foreach (var entry in entries)
        {
            var isShape = list.IsSize && HasShapeMark(entry);
            // A plain size stays one when the level is saved again. The first of the sizes says which it is.
            var slot = texts.Count;
            if (isFirstSize && slot < Slots)
                IsShape!(level)[slot] = isShape;
            texts.Add(isShape ? WithoutShapeMark(entry) : entry);
        }

        while (texts.Count <= Slots)
            texts.Add(list.Pad);
    }
}
