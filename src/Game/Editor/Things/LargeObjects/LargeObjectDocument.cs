namespace Pelloria.Game;

/// <summary>
/// Writes and reads the objects of several cells in a level's document. Each property of a kind is an element, with an
/// entry for each of its objects: "2,5" for the rows of two cones.
/// </summary>
internal static class LargeObjectDocument
{
    /// <returns>The objects that were written.</returns>
    internal static List<LargeObject> Write(
        LevelDocumentBuilder document,
        LargeObjectKind kind,
        EditorLevel level,
        SavedBoard board
    )
    {
        var objects = kind.SavedIn(level, board);
        if (objects.Count == 0)
            return objects;
        foreach (var element in kind.Elements)
            document.Add(element.Name, string.Join(element.Separator, objects.Select(element.Write)));
        return objects;
    }

    internal static void Read(LevelDocument document, LargeObjectKind kind, EditorLevel level)
    {
        RequireRoom(document, kind, level);
        var found = Array.FindAll(kind.Elements, element => document.Has(element.Name));
        foreach (var element in found)
            Read(element, kind, level, document.GetTexts(element.Name, element.Separator));
        ReadMissingWidth(document, kind, level);

        // Birds and rockets are goals: the element "Objectives" has switched them on or off.
        var isSwitchedByObjectives = Array.Exists(LevelObjective.All, objective => objective.Objects == kind);
        if (found.Length > 0 && !isSwitchedByObjectives)
            kind.TurnOn(level);
    }

    private static void RequireRoom(LevelDocument document, LargeObjectKind kind, EditorLevel level)
    {
        var rows = kind.Elements[0].Name;
        var count = document.GetTexts(rows, []).Count(row => row.ToIntOrDefault(-1) >= 0);
        DocumentEntries.RequireRoom(rows, count, kind.AllIn(level).Count);
    }

    private static void Read(ObjectElement element, LargeObjectKind kind, EditorLevel level, List<string> entries)
    {
        foreach (var (i, thing) in kind.AllIn(level).Index())
            element.Read(thing, entries.ElementAtOrDefault(i));
    }

    /// <summary>
    /// The editor writes the number of a shape into the element for the width, too. The game doesn't read that, so
    /// documents may leave it out: then it is filled in here.
    /// </summary>
    private static void ReadMissingWidth(LevelDocument document, LargeObjectKind kind, EditorLevel level)
    {
        var shape = FindSize(SizeRole.ShapeOrRows);
        var width = FindSize(SizeRole.ShapeOrColumns);
        if (shape is null || width is null)
            return;
        if (document.Has(shape.Name) && !document.Has(width.Name))
            Read(width, kind, level, document.GetTexts(shape.Name, shape.Separator));

        SizeElement? FindSize(SizeRole role) => kind.Elements.OfType<SizeElement>().FirstOrDefault(s => s.Role == role);
    }
}
