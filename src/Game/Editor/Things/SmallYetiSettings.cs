namespace Pelloria.Game;

/// <summary>
/// Small yetis that the second boss may send, in the level editor: one of his four attacks. Documents list the attacks
/// like this: "20,30,50,2". The first three numbers are percentages. The last one says how many yetis he sends, which
/// come after so many moves and need no percentage.
/// </summary>
public sealed class SmallYetiSettings : ChanceSettings
{
    internal const string DefaultCount = "1";

    public SmallYetiSettings() => Count = DefaultCount;

    /// <summary>How many he sends at once. Stands where other attacks have their percentage.</summary>
    internal ref string Count => ref Percentage;
}
