namespace Pelloria.Game;

/// <summary>
/// Settings of a level that belong together, such as those of one cone. Like those of <see cref="EditorLevel"/> they
/// are public fields, and numbers are the texts that were typed.
/// </summary>
public abstract class SettingGroup;

/// <summary>
/// Something that designers can switch on, such as a colour. Lists of options have one for each number that documents
/// know, and most of them are off.
/// </summary>
public abstract class Option : SettingGroup
{
    public bool IsOn;

    /// <summary>The indices of the options that are on. In most lists these are numbers of colours, or ids.</summary>
    internal static List<int> Chosen(IReadOnlyList<Option> options) =>
        [.. Enumerable.Range(0, options.Count).Where(i => options[i].IsOn)];
}

/// <summary>Something that may come, such as a special from a gift box.</summary>
public class ChanceSettings : Option
{
    public string Percentage = EditorLevel.EqualShare;
}
