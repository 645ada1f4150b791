namespace Pelloria.Game;

/// <summary>
/// What the record of a level says of one power: how many the player had left, and how often they had used it while
/// this level was their newest. Files and cloud keep it as a text, such as "3_1".
/// </summary>
internal readonly record struct PowerUses(int Left, int Used)
{
    /// <summary>Reads how often the power was used. Older files have "0" for a power that was never used.</summary>
    internal static int ReadUsed(string text) => text.Split('_') is [_, var used, ..] ? used.ToIntOrDefault(0) : 0;

    public override string ToString() => $"{Left}_{Used}";
}
