using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Something that waits in the <see cref="MapQueue"/> until the map can show it.</summary>
/// <param name="Name">The queue never holds two entries of one name.</param>
public abstract record MapQueueEntry(string Name, PopupPriority Priority);

/// <summary>A window that waits for the map.</summary>
/// <param name="Name">That of its template.</param>
/// <param name="SetUp">Called with the window as soon as it is open.</param>
public sealed record QueuedWindow(string Name, PopupPriority Priority, Action<SceneObject>? SetUp = null)
    : MapQueueEntry(Name, Priority);

/// <summary>Anything else that waits for the map, such as gift boxes that are to fall onto the road.</summary>
public sealed record QueuedAction(string Name, PopupPriority Priority, Action Run) : MapQueueEntry(Name, Priority)
{
    /// <summary>The action opens a window; otherwise it shows something on the map, which must not be dark.</summary>
    public bool OpensWindow { get; init; }

    /// <summary>
    /// The action goes on for a while, and at its end calls the next entry itself. If it never did, the queue would
    /// stand still.
    /// </summary>
    public bool CallsNextEntry { get; init; }
}
