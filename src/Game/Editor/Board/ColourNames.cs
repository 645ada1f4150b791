namespace Pelloria.Game;

/// <summary>What designers call the colours of sweets.</summary>
internal static class ColourNames
{
    private static readonly string[] Names = ["Blue", "Orange", "Chocolate", "Yellow", "Green", "Red", "Pink"];

    /// <param name="colour">From 1 on.</param>
    internal static string Of(int colour) => Names[colour - 1];
}
