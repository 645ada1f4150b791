namespace Pelloria.Game;

/// <summary>
/// Small yetis in the level editor: one of the four attacks of the second boss. The game has no such yetis. A throw for
/// them freezes nothing, and their number is its percentage. Documents list the attacks like this: "20,30,50,2". The
/// first three numbers are percentages. The last one says how many yetis designers want.
/// </summary>
public sealed class SmallYetiSettings : ChanceSettings
{
    internal const string DefaultCount = "1";

    public SmallYetiSettings() => Count = DefaultCount;

    /// <summary>How many designers want. Stands where other attacks have their percentage.</summary>
    internal ref string Count => ref Percentage;
}
