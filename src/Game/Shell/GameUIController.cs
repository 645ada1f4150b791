using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Has what all screens share. This file has the objects on which screens and effects are put; the others have loading
/// screens, the sound and sparkle of a tap, and the menu's music. A component of the main scene, which sets the fields.
/// </summary>
public partial class GameUIController : Singleton<GameUIController>
{
    /// <summary>Stored under this key: how often the game was begun on this device.</summary>
    private const string LaunchCountKey = "GameLaunchCount";

    /// <summary>All screens that are made from templates are put below this object.</summary>
    public SceneObject? UICanvas;

    public SceneObject? UICamera;

    /// <summary>The ground of the banner at the lower edge, shown together with the banner.</summary>
    public SceneObject? BannerStrip;

    /// <summary>
    /// The panel at the right of a wide window is open. It holds windows that otherwise open by themselves.
    /// </summary>
    public bool IsSidePanelOpen { get; private set; }

    protected override void OnRegistered()
    {
        // Other singletons stay when a scene closes. This one goes, with the objects that its fields name.
        Object.OutlivesScenes = false;
        SceneLayers.Arrange();
        Settings.CountUp(LaunchCountKey);
    }

    protected override void OnEnable() => AudioManager.RestoreSwitches();

    internal void NoteSidePanel(bool isOpen) => IsSidePanelOpen = isOpen;

    /// <param name="delay">Seconds in which the player still sees what has been pressed.</param>
    public void QuitGame(float delay) => CallLater(nameof(CloseProgram), delay);

    public void CloseProgram() => DeviceScreen.Window.Close();
}
