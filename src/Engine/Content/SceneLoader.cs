namespace Pelloria.Engine;

/// <summary>Ends the old scene and opens the next one, at the beginning of a frame.</summary>
internal sealed class SceneLoader : StageService
{
    /// <summary>The scene that the next frame opens; none if the present one stays.</summary>
    internal Template? Next { get; set; }

    protected internal override void OnInput()
    {
        if (Next is not { } next)
            return;
        Next = null;
        EndOldScene();
        var scene = next.Spawn(active: false);
        scene.Name = next.Name;
        scene.SetActive(true);
    }

    private void EndOldScene()
    {
        // What outlives the scene moves to the top of the tree, out of what is destroyed here.
        foreach (var kept in Stage.Root.SelfAndDescendants().Where(o => o.OutlivesScenes).ToArray())
            if (kept.Parent is { } parent && !IsKept(parent))
                kept.SetParent(null);
        foreach (var old in Stage.Root.Children)
            if (!old.OutlivesScenes)
                EngineObject.Destroy(old);
        // The old components' last steps come before the first ones of the new scene: both may write the same statics.
        Stage.Removals.Run();
    }

    private static bool IsKept(SceneObject? item)
    {
        for (var above = item; above is not null; above = above.Parent)
            if (above.OutlivesScenes)
                return true;
        return false;
    }
}
