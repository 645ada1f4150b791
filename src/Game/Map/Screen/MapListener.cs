using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of those parts of the map that follow something while the map is shown, such as an event that begins or ends. A
/// part listens from the moment in which the game has been loaded until the map is left. What has happened before that
/// is told by <see cref="MapNews"/>.
/// </summary>
public abstract class MapListener : Component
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
