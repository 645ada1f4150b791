using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes the panel when the player leaves the map, or chooses another one in its list of maps.</summary>
public sealed partial class RightSidePanel
{
    private const float ExitDelay = 0.5f,
        ChangeDelay = 0.2f;

    /// <summary>The map that the player has chosen, until the road goes there.</summary>
    private int nextEpisode = 1;

    /// <summary>The player has chosen another map: the panel closes by itself in a moment, and not before.</summary>
    private bool isChangingMap;

    public void OnExitEpisode()
    {
        if (!InputController.IsInputEnabled)
            return;
        CloseAtOnce();
        CallLater(nameof(ExitEpisode), ExitDelay);
    }

    public void ExitEpisode()
    {
        InputController.Instance.DisableInputFor(ExitDelay);
        Stack.GoBack();
    }

    public void OnHomeButtonPressed()
    {
        CloseAtOnce();
        Stack.GoBack();
    }

    /// <summary>The player has chosen a map in the list: the road goes there, and the panel closes.</summary>
    public void OnChangeMap(int episode)
    {
        nextEpisode = episode;
        isChangingMap = true;
        CallLater(nameof(ChangeMap), ChangeDelay);
    }

    public void ChangeMap()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.Paging.GoToEpisode(nextEpisode);
        CloseAtOnce();
    }
}
