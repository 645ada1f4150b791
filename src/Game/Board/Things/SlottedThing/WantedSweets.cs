namespace Pelloria.Game;

/// <summary>What one slot of a <see cref="SlottedThing"/> asks for: so many sweets of a colour.</summary>
public readonly record struct WantedSweets(int Colour, int Count);
