using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds parts of a screen by their paths, and shows, hides or removes them.</summary>
public static class PartExtensions
{
    /// <summary>Shows or hides a part that some screens do without.</summary>
    public static void SetShown(this SceneObject? part, bool isShown)
    {
        if (part != null)
            part.SetActive(isShown);
    }

    /// <summary>Shows or hides a part by its path.</summary>
    public static void ShowPart(this SceneObject owner, string path, bool isShown)
    {
        // Only a part that should be seen has to exist: FindPart reports it if it is missing.
        var part = isShown ? owner.FindPart(path) : owner.Find(path);
        part.SetShown(isShown);
    }

    /// <summary>
    /// Finds a part that the owner's template should have. If it is missing the log says so, as nobody might notice.
    /// </summary>
    public static SceneObject? FindPart(this SceneObject owner, string path)
    {
        var part = owner.Find(path);
        if (part != null)
            return part;
        var place = owner.Parent is { } above ? $"{above.Name}/{owner.Name}" : owner.Name;
        Log.WarnOnce($"{place} has no part \"{path}\".");
        return null;
    }

    public static void RemovePart(this SceneObject? owner, string path)
    {
        var part = owner == null ? null : owner.Find(path);
        if (part != null)
            EngineObject.Destroy(part);
    }
}
