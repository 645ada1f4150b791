namespace Pelloria.Game;

/// <summary>The names of a tournament's windows, as their templates are called.</summary>
/// <param name="Start">Greets a player who has got in.</param>
/// <param name="List">Shows the list of players.</param>
/// <param name="NoPrize">Tells that it is over, and has brought no prize.</param>
/// <param name="Prize">Shows the prize.</param>
public sealed record TournamentWindows(string Start, string List, string NoPrize, string Prize);
