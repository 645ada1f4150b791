using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds pictures by their names and the folder in which they have to be.</summary>
public static class SpriteLoader
{
    /// <summary>Names of the pictures in each folder that was asked for.</summary>
    public static readonly Dictionary<string, string[]> Collections = [];

    /// <param name="collection">The folder.</param>
    /// <returns>The picture's name, by which it is drawn; null if the folder has none of that name.</returns>
    public static string? FindSprite(string collection, string name)
    {
        if (!Collections.TryGetValue(collection, out var names))
            Collections[collection] = names = GameData.PicturesIn(collection);
        return Array.IndexOf(names, name) < 0 ? null : name;
    }
}

/// <summary>Keeps names of pictures for a template, whose code picks one by its number or name.</summary>
public sealed class TemplateSprites : Component
{
    public List<string> Sprites = [];
}
