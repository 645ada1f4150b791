using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Keeps names of pictures for a template, whose code picks one by its number or name.</summary>
public sealed class TemplateSprites : Component
{
    public List<string> Sprites = [];
}
