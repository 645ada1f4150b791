namespace Pelloria.Game;

/// <summary>What the player may be asked after a won level.</summary>
/// <param name="BelongsToRating">This level is reserved for the game's own question for a rating, so no login is asked
/// for.</param>
/// <param name="HasRatingButton">The result has a button to rate the game.</param>
/// <param name="AsksForLogin">A window asks the player to log in.</param>
public readonly record struct DuePrompts(bool BelongsToRating, bool HasRatingButton, bool AsksForLogin);
