namespace Pelloria.Game;

/// <summary>What the player may be asked after a won level.</summary>
/// <param name="AsksForRating">A window would ask for a rating. Nothing opens it in this edition, but no login is asked
/// for then.</param>
/// <param name="HasRatingButton">The result has a button to rate the game.</param>
/// <param name="AsksForLogin">A window asks the player to log in.</param>
public readonly record struct DuePrompts(bool AsksForRating, bool HasRatingButton, bool AsksForLogin);
