using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Pictures of a collection by name. A collection is a folder of pictures; picture names are unique in the game.</summary>
public static class SpriteLoader
{
    public static readonly Dictionary<string, string[]> Collections = [];

    public static string? FindSprite(string collection, string name)
    {
        if (!Collections.TryGetValue(collection, out var names))
            Collections[collection] = names = GameData.PicturesIn(collection);
        return Array.IndexOf(names, name) < 0 ? null : name;
    }
}

/// <summary>Pictures that a template brings along, for code that picks one by number or name.</summary>
public sealed class TemplateSprites : Component
{
    public List<string> Sprites = [];
}
