namespace Pelloria.Engine;

/// <summary>
/// Scenes are the templates under content/templates/Scenes. Loading one ends everything in the old scene except objects
/// with <see cref="SceneObject.OutlivesScenes"/>.
/// </summary>
public static class Scenes
{
    public const string Folder = "Scenes/";

    /// <summary>Name of the scene that was loaded last; empty before the first.</summary>
    public static string Current => Stage.Current.Service<SceneLoader>().Current;

    /// <summary>
    /// Loads a scene at the start of the next frame; the caller's frame still ends in the old one.
    /// An unknown name is logged and leaves everything as it is.
    /// </summary>
    public static SceneLoad Load(string name)
    {
        var load = new SceneLoad(name);
        if (Templates.Load(Folder + name) is { } template)
        {
            template.Prepare();
            Stage.Current.Service<SceneLoader>().Next = (load, template);
        }

        return load;
    }
}

/// <summary>A scene on its way.</summary>
public sealed class SceneLoad(string name)
{
    public string Name => name;

    public bool IsDone { get; internal set; }

    /// <summary>0 to 1.</summary>
    public float Progress => IsDone ? 1 : 0;
}

internal sealed class SceneLoader : StageService
{
    internal string Current { get; private set; } = "";

    internal (SceneLoad Load, Template Template)? Next { get; set; }

    protected internal override void OnInput()
    {
        if (Next is not { } next)
            return;
        Next = null;
        EndOldScene();
        Current = next.Template.Name;
        var scene = next.Template.Spawn(active: false);
        scene.Name = next.Template.Name;
        scene.SetActive(true);
        next.Load.IsDone = true;
    }

    private void EndOldScene()
    {
        foreach (var kept in Stage.Root.SelfAndBelow().Where(o => o.OutlivesScenes).ToArray())
            if (kept.Parent is { } parent && !IsKept(parent))
                kept.SetParent(null);
        foreach (var old in Stage.Root.Children)
            if (!old.OutlivesScenes)
                EngineObject.Destroy(old);
        // The old components' last steps come before the first ones of the new scene: both may write the same statics.
        Stage.RunRemovals();
    }

    private static bool IsKept(SceneObject? item)
    {
        for (var above = item; above is not null; above = above.Parent)
            if (above.OutlivesScenes)
                return true;
        return false;
    }
}
