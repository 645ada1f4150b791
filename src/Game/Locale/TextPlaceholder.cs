namespace Pelloria.Game;

/// <summary>A mark in a text, such as "###", and what is shown in its place.</summary>
public sealed record TextPlaceholder(string Mark, string Value);
