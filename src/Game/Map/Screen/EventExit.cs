using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way back from the levels of a tournament or a season to those of the road.</summary>
public sealed class EventExit : Component
{
    /// <summary>Seconds of the loading picture, and for which a tap on the button shuts the input.</summary>
    private const float LoadingTime = 2,
        InputPause = 1.5f;

    public void OnEventExitButtonPressed(Button button)
    {
        if (this.Tap(button, nameof(ReturnToRoad)))
            button.Object.ShowPart("arrow-img", false);
    }

    /// <summary>
    /// Does what the back key does on the map: <see cref="MapScreen"/> answers with <see cref="LeaveEvent"/>.
    /// </summary>
    public void ReturnToRoad()
    {
        InputController.Instance.DisableInputFor(InputPause);
        ScreenStack.Instance.RequestCloseTop();
    }

    internal static void LeaveEvent()
    {
        TimedEvents.Instance.LeaveTournament();
        GameUIController.Instance.ShowLoadingScreen(LoadingTime, fadesIn: false);
        var map = MapController.Instance;
        if (map == null)
            return;
        // The pin may be on its way back to the first level, and the window of the next level about to open.
        map.Object.Require<LevelTournamentRewind>().Stop();
        map.ClearTournamentLevel();
        map.State.LeaveSeason();
        map.State.ShowNewestEpisode();
        map.GroundLoader.Remove();
        // This brings the road.
        map.RestartReturn();
    }
}
