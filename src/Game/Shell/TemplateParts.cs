using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes objects from templates that are no screens. The caller places them.</summary>
public static class TemplateParts
{
    /// <param name="path">Its last part becomes the object's name.</param>
    /// <returns>Null if there is no such template.</returns>
    public static SceneObject? Spawn(string path)
    {
        if (Templates.Load(path) is not { } template)
            return null;
        var part = template.Spawn();
        part.Name = NameOf(path);
        return part;
    }

    /// <returns>Null also if the scene already has an active object of that name.</returns>
    public static SceneObject? SpawnIfMissing(string path) =>
        Stage.Current.Find(NameOf(path)) == null ? Spawn(path) : null;

    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];
}
