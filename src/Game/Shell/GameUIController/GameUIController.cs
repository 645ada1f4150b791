using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Holds the canvas on which all screens are put, and closes the program. The other files of this class show loading
/// screens, answer taps with a sound and a sparkle, and play the menu's music. The main scene sets the fields.
/// </summary>
public partial class GameUIController : Singleton<GameUIController>
{
    /// <summary>Settings key: how often this player has started the game. Nothing reads it.</summary>
    private const string LaunchCountKey = "GameLaunchCount";

    /// <summary>All screens that are made from templates are put below this object.</summary>
    public SceneObject? UICanvas;

    public SceneObject? UICamera;

    /// <summary>The ground of the banner at the lower edge, shown together with the banner.</summary>
    public SceneObject? BannerStrip;

    protected override void OnRegistered()
    {
        // The base class lets singletons stay when a scene closes. This one goes, with the objects in its fields.
        Object.OutlivesScenes = false;

        SceneLayers.Arrange();
        Settings.Increment(LaunchCountKey);
    }

    protected override void OnEnable() => AudioManager.RestoreSwitches();

    /// <param name="delay">Seconds in which the player still sees what has been pressed.</param>
    public void QuitGame(float delay) => CallLater(nameof(CloseProgram), delay);

    public void CloseProgram() => DeviceScreen.Window.Close();
}
