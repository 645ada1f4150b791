namespace Pelloria.Game;

/// <summary>Small yetis that the second boss may send, in the level editor.</summary>
public sealed class SmallYetiSettings : ChanceSettings
{
    internal const string UsualCount = "1";

    public SmallYetiSettings() => Count = UsualCount;

    /// <summary>How many he sends. Documents have this number where his other attacks have their percentage.</summary>
    internal ref string Count => ref Percentage;
}
