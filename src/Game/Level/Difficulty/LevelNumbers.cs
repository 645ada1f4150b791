namespace Pelloria.Game;

/// <summary>Reads lists of levels.</summary>
internal static class LevelNumbers
{
    /// <summary>The numbers of a text such as "2,5,8". Anything else in it is left out.</summary>
    internal static IEnumerable<int> In(string? text) =>
        (text ?? "").Split(',').Select(piece => piece.ToIntOrDefault(-1)).Where(number => number >= 0);
}
