namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A finished level, and what its plays showed.</summary>
/// <param name="Level">Its name: "12", "3_10-p2-s1".</param>
/// <param name="Things">What is on its board, by the names of <see cref="Thing"/>.</param>
/// <param name="EasyDocument">The same level with more moves, for players who have lost it several times.</param>
/// <param name="Limit">Its moves, or seconds.</param>
/// <param name="SimpleWins">How many of a hundred plays a simple player would win.</param>
/// <param name="GoodWins">The same for a good one.</param>
/// <param name="Plays">How many plays of the simple player all this rests on.</param>
/// <param name="Misfit">Why the board should be another one; null if it is good.</param>
public sealed record Tuned(
    string Level,
    string Things,
    string Document,
    string EasyDocument,
    int Limit,
    int SimpleWins,
    int GoodWins,
    int Plays,
    string? Misfit = null
);
