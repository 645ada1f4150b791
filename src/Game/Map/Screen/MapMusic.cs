using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays the music of the menus while the map is shown, as long as the player has music on.</summary>
public sealed class MapMusic : MapListener
{
    protected override void OnEnable()
    {
        // As the game begins, the music wakes after the map, so it starts a frame later. On a return to the map that
        // would be too late: a clip that opens in this frame silences the music, which must not start after it.
        if (MapScreen.IsLoaded)
            StartMusic();
        else
            CallLater(nameof(StartMusic), 0);
        base.OnEnable();
    }

    public void StartMusic()
    {
        if (Object.ActiveInTree)
            GameUIController.Instance.PlayMenuMusic();
    }

    protected override void Listen() => AudioManager.OnMusicChanged += OnMusicChanged;

    protected override void StopListening() => AudioManager.OnMusicChanged -= OnMusicChanged;

    private static void OnMusicChanged(bool isOn)
    {
        var menus = GameUIController.Instance;
        if (isOn)
            menus.PlayMenuMusic();
        else if (menus.MenuMusic != null)
            menus.MenuMusic.Stop();
    }
}
