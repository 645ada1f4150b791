namespace Pelloria.Game;

/// <summary>A row in a list of what something may bring, such as "Red Bomb" for a mystery.</summary>
/// <param name="Id">Its number in documents, and its place in the lists of the level.</param>
/// <param name="Text">Only shown to designers, never stored.</param>
/// <param name="Picture">Empty for none. A second one, behind "+", lies on it.</param>
/// <param name="CountElement">
/// The element of documents that says how many sweets or hits it takes; empty if there is none.
/// </param>
internal sealed record SurpriseRow(int Id, string Text, string Picture = "", string CountElement = "");
