namespace Pelloria.Game;

/// <summary>The honey bees of a level in the level editor.</summary>
public sealed partial class EditorLevel
{
    /// <summary>More than any level needs.</summary>
    internal const int MaxHoneyBees = 30;

    public string HoneyBeeCount = "";

    /// <summary>The first of them belong to the level, as many as <see cref="HoneyBeeCount"/> says.</summary>
    public readonly List<HoneyBeeSettings> HoneyBees = ListOf<HoneyBeeSettings>(MaxHoneyBees);

    internal List<HoneyBeeSettings> HoneyBeesOfLevel =>
        HoneyBees[..Math.Clamp(HoneyBeeCount.ToIntOrDefault(0), 0, HoneyBees.Count)];
}
