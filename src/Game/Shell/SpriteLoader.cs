using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Pictures of a collection by name. A collection is a folder of pictures; picture names are unique in the game.</summary>
public static class SpriteLoader
{
    public static readonly Dictionary<string, string[]> SpriteData = [];

    public static string? GetSpriteFromSheet(string CollectionName, string SpriteName)
    {
        if (!SpriteData.TryGetValue(CollectionName, out var names))
            SpriteData[CollectionName] = names = GameData.PicturesIn(CollectionName);
        return Array.IndexOf(names, SpriteName) < 0 ? null : SpriteName;
    }
}

/// <summary>Pictures that a template brings along, for code that picks one by number or name.</summary>
public sealed class SpritesReference : Component
{
    public List<string> SpriteCollection = [];
}
