namespace Pelloria.Game;

/// <summary>
/// Small yetis that the second boss may send, in the level editor. They are one of his attacks, but have no percentage:
/// they come after so many moves. In its place they have a number of yetis, here as in documents: there "20,30,50,2"
/// are the percentages of three attacks, and two yetis.
/// </summary>
public sealed class SmallYetiSettings : ChanceSettings
{
    internal const string DefaultCount = "1";

    public SmallYetiSettings() => Count = DefaultCount;

    /// <summary>How many he sends at once.</summary>
    internal ref string Count => ref Percentage;
}
