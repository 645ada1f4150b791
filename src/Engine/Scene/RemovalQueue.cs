namespace Pelloria.Engine;

/// <summary>What was destroyed in this frame, and has its last steps at the end of it.</summary>
internal sealed class RemovalQueue
{
    private readonly List<EngineObject> removed = [];

    internal void Add(EngineObject target) => removed.Add(target);

    internal void Run()
    {
        // Last steps may destroy more; that goes in the same frame.
        for (var i = 0; i < removed.Count; i++)
        {
            if (removed[i] is SceneObject item)
                item.CleanUp();
            else if (removed[i] is Component component)
                component.CleanUp(component.IsShown);
        }

        removed.Clear();
    }
}
