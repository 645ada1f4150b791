namespace Pelloria.Game;

/// <summary>
/// A kind of object that covers several cells, such as cones: which of them a level has, and which of these are saved.
/// </summary>
/// <param name="name">
/// How the elements with the rows and columns of the objects begin: "coneBlock" for "coneBlockX" and "coneBlockY".
/// </param>
/// <param name="switchOf">The level's field that switches this kind on; null if it is always used.</param>
/// <param name="allOf">Gives all objects for which a level has room.</param>
internal sealed class LargeObjectKind(
    string name,
    FlagRef? switchOf,
    Func<EditorLevel, IReadOnlyList<LargeObject>> allOf,
    params ObjectElement[] elements
)
{
    /// <summary>Such as "coneBlock". Warnings to designers have it, too.</summary>
    internal string Name { get; } = name;

    /// <summary>Whether the game refuses objects that stick out of the board. Others it cuts at the edge.</summary>
    internal bool MustBeInside { get; init; }

    /// <summary>In the order of the document.</summary>
    internal ObjectElement[] Elements { get; } =
    [
        // Documents have it so: X is the row, and Y the column.
        new ObjectElement<LargeObject>(name + "X", thing => ref thing.Row),
        new ObjectElement<LargeObject>(name + "Y", thing => ref thing.Column),
        .. elements,
    ];

    internal bool IsOn(EditorLevel level) => switchOf is null || switchOf(level);

    /// <summary>Does nothing for a kind that is always used.</summary>
    internal void TurnOff(EditorLevel level) => SetSwitch(level, isOn: false);

    /// <summary>Does nothing for a kind that is always used.</summary>
    internal void TurnOn(EditorLevel level) => SetSwitch(level, isOn: true);

    private void SetSwitch(EditorLevel level, bool isOn)
    {
        if (switchOf is not null)
            switchOf(level) = isOn;
    }

    // ---- The objects of a level, from all for which it has room to those that are saved ----

    internal IReadOnlyList<LargeObject> AllIn(EditorLevel level) => allOf(level);

    /// <summary>Objects whose row and column have been typed, even if other numbers are missing.</summary>
    internal IEnumerable<LargeObject> PlacedIn(EditorLevel level) =>
        allOf(level).Where(thing => thing.Position is ( >= 0, >= 0));

    /// <summary>Objects with all numbers that the game needs.</summary>
    internal List<LargeObject> CompleteIn(EditorLevel level)
    {
        var required = Array.FindAll(Elements, element => element.IsRequired);
        return [.. allOf(level).Where(HasAllNumbers)];

        bool HasAllNumbers(LargeObject thing) =>
            Array.TrueForAll(required, element => element.TextOf(thing).ToIntOrDefault(-1) >= 0);
    }

    /// <summary>The objects that are saved: those that the game can read and show.</summary>
    internal List<LargeObject> SavedIn(EditorLevel level, SavedBoard board) =>
        IsOn(level) ? CompleteIn(level).FindAll(thing => Fits(thing, board)) : [];

    /// <summary>
    /// Whether the game could read and show an object on this board. If a designer has taken rows away, the editor
    /// still has the objects that were there.
    /// </summary>
    internal bool Fits(LargeObject thing, SavedBoard board)
    {
        var cells = thing.CellsOnBoard;
        return MustBeInside
            ? cells.Length > 0 && Array.TrueForAll(cells, board.IsInside)
            : Array.Exists(cells, board.IsInside);
    }
}
