namespace Pelloria.Game;

/// <summary>Reads lists of numbers, of levels or of lost tries, which come from files and from the server.</summary>
internal static class LevelNumbers
{
    /// <summary>The numbers of a text such as "2,5,8". A slip in one of them does not cost the others.</summary>
    internal static IEnumerable<int> In(string? text) =>
        (text ?? "").Split(',').Select(piece => piece.ToIntOrDefault(-1)).Where(number => number >= 0);
}
