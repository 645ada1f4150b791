using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of what an event does on the map while the player looks at it. It hears of the event from the moment in which
/// the game has been loaded and the map is shown, until the map is left. Before that, <see cref="MapNews"/> is soon to
/// tell all that has happened.
/// </summary>
public abstract class EventOnMap : Component
{
    private bool isListening;

    /// <summary>Stands on the same object.</summary>
    protected static MapController Map => MapController.Instance!;

    protected override void OnEnable() => StartRoutine(ListenWhenLoaded());

    private IEnumerator<Wait> ListenWhenLoaded()
    {
        while (!MapScreen.IsLoaded)
            yield return Wait.Frame;
        isListening = true;
        Listen();
    }

    protected override void OnDisable()
    {
        if (isListening)
            StopListening();
        isListening = false;
    }

    protected abstract void Listen();

    protected abstract void StopListening();
}
