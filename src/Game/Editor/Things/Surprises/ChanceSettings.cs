namespace Pelloria.Game;

/// <summary>
/// In the level editor, something that another thing may bring, such as a special from a gift box: whether it can come
/// at all, and how often.
/// </summary>
public class ChanceSettings : Option
{
    /// <summary>Of all that comes. Together, the options that are on should have 100.</summary>
    public string Percentage = EditorLevel.EqualShare;
}
