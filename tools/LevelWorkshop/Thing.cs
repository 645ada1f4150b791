using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Something that a level can be about, as the plan names it: how many it takes, and how they come onto a board. The
/// list of them stands in `Thing.All.cs`.
/// </summary>
/// <param name="Name">One word, for the plan.</param>
/// <param name="Usual">How many cells it takes, or sweets to collect, in a level of usual length.</param>
/// <param name="Put">Puts it on some cells, and asks for it. Does nothing if it has <see cref="TryPut"/>.</param>
public sealed partial record Thing(string Name, double Usual, Action<Draft, IReadOnlyList<Cell>> Put)
{
    /// <summary>Things in several colours have seven ids, one after the other.</summary>
    internal const int Colours = 7;

    /// <summary>Whether an id is one of the seven of a thing.</summary>
    /// <param name="firstId">That of colour 1.</param>
    internal static bool HasColourOf(int firstId, int id) => id >= firstId && id < firstId + Colours;

    /// <summary>
    /// Puts as many as it is told onto the board, and looks for their cells itself, if it needs any. False when there
    /// is no room. null for a thing that is given its cells.
    /// </summary>
    internal Func<Draft, int, RoomFinder, bool>? TryPut { get; init; }

    // ---- What it is for ----

    public Part Part { get; init; } = Part.Room;

    /// <summary>What it is called in the idea of a level: "plates of jam".</summary>
    public string Words { get; init; } = Name;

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
