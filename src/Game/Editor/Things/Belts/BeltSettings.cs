namespace Pelloria.Game;

/// <summary>
/// A conveyor belt in the level editor: a row or a column of the board that moves by a cell from time to time.
/// </summary>
public sealed class BeltSettings : Option
{
    /// <summary>Left or up, to the first cell of the line.</summary>
    internal const string ToFirst = "0";

    /// <summary>Right or down, to its last cell.</summary>
    internal const string ToLast = "1";

    /// <summary><see cref="ToFirst"/> or <see cref="ToLast"/>.</summary>
    public string Direction = ToFirst;

    /// <summary>Moves or seconds from one step to the next.</summary>
    public string Interval = "0";
}
