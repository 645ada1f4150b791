namespace Pelloria.Game;

/// <summary>What the player may be asked after a won level.</summary>
/// <param name="RatePrompt">A window would ask for a rating. Nothing opens it in this edition, but no login is asked
/// for then.</param>
/// <param name="RateButton">The result has a button to rate the game.</param>
/// <param name="Login">A window asks the player to log in.</param>
public readonly record struct DuePrompts(bool RatePrompt, bool RateButton, bool Login);
