namespace Pelloria.Game;

/// <summary>
/// The jelly monsters of one colour that enter over the upper or the lower edge of the board, in the level editor.
/// Those from above walk down, those from below fly up.
/// </summary>
public sealed class EnteringMonsters : Option
{
    private const string DefaultCount = "10";

    /// <summary>How many come in all.</summary>
    public string Count = "0";

    /// <summary>
    /// Moves from one to the next. There may be several such numbers, as in "3/5": see <see cref="MoveIntervals"/>.
    /// </summary>
    public string Interval = "0";

    /// <summary>
    /// After so many moves without a monster on the board, the next such move brings one early. "0" for none.
    /// </summary>
    public string Delay = "0";

    internal string SavedCount => TypedText.OrDefault(Count, DefaultCount);

    internal string SavedInterval => TypedText.AsOneEntry(TypedText.OrDefault(Interval, EditorLevel.DefaultInterval));
}
