namespace Pelloria.Engine;

/// <summary>
/// What was destroyed in this frame. The components hear of it at the end of the frame, or before another scene opens.
/// </summary>
internal sealed class RemovalQueue
{
    private readonly List<EngineObject> removed = [];

    internal void Add(EngineObject target) => removed.Add(target);

    internal void Run()
    {
        // They may destroy more then; that goes in the same frame.
        for (var i = 0; i < removed.Count; i++)
        {
            if (removed[i] is SceneObject item)
                item.CleanUp();
            else if (removed[i] is Component component)
                component.CleanUp();
        }

        removed.Clear();
    }
}
