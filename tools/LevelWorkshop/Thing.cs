using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Something that a level can be about, as the plan names it: how many it takes, and how they come onto a board. The
/// list of them stands in `Thing.All.cs`.
/// </summary>
public sealed partial record Thing
{
    /// <summary>Things in several colours have seven ids, one after the other.</summary>
    internal const int Colours = 7;

    // Each thing has one of the two.
    private readonly Action<Draft, IReadOnlyList<Cell>>? putOn;
    private readonly Func<Draft, int, RoomFinder, bool>? tryPut;

    /// <summary>A thing for which others choose the cells.</summary>
    private Thing(string name, double usual, Action<Draft, IReadOnlyList<Cell>> putOn)
    {
        (Name, Words, Usual) = (name, name, usual);
        this.putOn = putOn;
    }

    /// <summary>A thing that looks for its cells itself, or needs none.</summary>
    /// <param name="tryPut">See <see cref="TryPut"/>.</param>
    private Thing(string name, double usual, Func<Draft, int, RoomFinder, bool> tryPut)
    {
        (Name, Words, Usual) = (name, name, usual);
        this.tryPut = tryPut;
    }

    /// <summary>One word, for the plan.</summary>
    public string Name { get; }

    /// <summary>
    /// How many there are in a level of usual length: things, covered cells, sweets to collect, or hits that a boss
    /// takes.
    /// </summary>
    public double Usual { get; }

    /// <summary>Whether an id is one of the seven of a thing.</summary>
    /// <param name="firstId">That of colour 1.</param>
    internal static bool HasColourOf(int firstId, int id) => id >= firstId && id < firstId + Colours;

    // ---- How it comes onto a board ----

    /// <summary>It has <see cref="TryPut"/>, and any other thing <see cref="PutOn"/>.</summary>
    internal bool FindsItsCells => tryPut is not null;

    /// <summary>Puts it on the cells, and asks for it.</summary>
    internal void PutOn(Draft draft, IReadOnlyList<Cell> cells)
    {
        if (putOn is null)
            throw new InvalidOperationException($"{Name} can't be given cells");
        putOn(draft, cells);
    }

    /// <summary>Puts as many as there should be where it finds room for them.</summary>
    /// <returns>False when there is no room.</returns>
    internal bool TryPut(Draft draft, int count, RoomFinder finder)
    {
        if (tryPut is null)
            throw new InvalidOperationException($"{Name} has to be given its cells");
        return tryPut(draft, count, finder);
    }

    // ---- What it is for ----

    public Part Part { get; init; } = Part.Room;

    /// <summary>What it is called in the idea of a level: "plates of jam".</summary>
    public string Words { get; init; }

    /// <summary>Whether the idea speaks of many: "plates of jam" are, "licorice" is not.</summary>
    public bool IsPlural
    {
        get
        {
            var noun = Words.Split([" of ", " under ", " with ", " in "], StringSplitOptions.None)[0];
            return noun.EndsWith('s');
        }
    }

    /// <summary>A level with this alone has something to win.</summary>
    public bool IsGoal { get; init; } = true;

    /// <summary>
    /// It has a way to go, or is made of many sweets: moves that change nothing else belong to it, and are not dull.
    /// </summary>
    public bool TakesItsTime { get; init; }

    /// <summary>It moves down by itself, and out of the board.</summary>
    public bool Sinks { get; init; }

    /// <summary>Kinds of places that are made for it.</summary>
    public string[] Places { get; init; } = [];

    internal static bool IsBoss(string name) => name is "boss" or "snowboss";
}
