namespace Pelloria.Game;

/// <summary>
/// What a power is called in the player's file and in reports. These names are older than the powers: some belonged to
/// another one first, so they don't tell what a power does. They stay, as players have files with them. The screen
/// shows names from the game's texts.
/// </summary>
/// <param name="InReports">What reports say when the shop was opened to buy the power.</param>
internal sealed record PowerNames(string InFile, string InReports);
