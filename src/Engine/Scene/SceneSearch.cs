namespace Pelloria.Engine;

/// <summary>Finds active objects by their names.</summary>
internal static class SceneSearch
{
    /// <param name="name">A name, or a path below the first object that has its first name.</param>
    internal static SceneObject? Find(SceneObject root, string name)
    {
        var slash = name.IndexOf('/');
        if (slash < 0)
            return FindBelow(root, name);
        var start = FindBelow(root, name[..slash]);
        var found = start?.Find(name[(slash + 1)..]);
        return found is { ActiveInTree: true } ? found : null;
    }

    private static SceneObject? FindBelow(SceneObject above, string name)
    {
        foreach (var child in above.Children.Unguarded)
        {
            if (!child.ActiveInTree)
                continue;
            if (child.Name == name)
                return child;
            if (FindBelow(child, name) is { } found)
                return found;
        }

        return null;
    }
}
