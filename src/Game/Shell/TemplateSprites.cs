using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists the pictures that an object of the board can show. The object's own code picks one, such as the color of a
/// slice of jam.
/// </summary>
public sealed class TemplateSprites : Component
{
    public List<string> Sprites = [];
}
