namespace Pelloria.Game;

/// <summary>
/// Something in the level editor that designers can switch on, such as a colour. Lists of options have one for each
/// number that documents know, and most of them are off.
/// </summary>
public abstract class Option : SettingGroup
{
    public bool IsOn;

    /// <summary>The indices of the options that are on. In most lists these are numbers of colours, or ids.</summary>
    internal static List<int> ChosenIndices(IReadOnlyList<Option> options) =>
        [.. Enumerable.Range(0, options.Count).Where(i => options[i].IsOn)];
}
