namespace Pelloria.Game;

/// <summary>What the player may be asked after a won level.</summary>
/// <param name="IsKeptForRating">Other editions ask for a rating after this level. This one does not, but it asks for
/// no login then either.</param>
/// <param name="HasRatingButton">The result has a button to rate the game.</param>
/// <param name="AsksForLogin">A window asks the player to log in.</param>
public readonly record struct DuePrompts(bool IsKeptForRating, bool HasRatingButton, bool AsksForLogin);
