namespace Pelloria.Game;

/// <summary>
/// The jelly monsters of one colour that enter over the upper or the lower edge of the board, in the level editor.
/// Those from above walk down, those from below fly up. Some stand on the board at the start.
/// </summary>
public sealed class EnteringMonsters : Option
{
    private const string DefaultCount = "10";

    /// <summary>How many come in all.</summary>
    public string Count = "0";

    /// <summary>Moves from one to the next; several for different ones: "5/3".</summary>
    public string Interval = "0";

    /// <summary>If no monster is on the board, another one comes after so many moves. "0" for none.</summary>
    public string Delay = "0";

    internal string SavedCount => TypedText.OrDefault(Count, DefaultCount);

    internal string SavedInterval => TypedText.AsOneEntry(TypedText.OrDefault(Interval, EditorLevel.DefaultInterval));
}
