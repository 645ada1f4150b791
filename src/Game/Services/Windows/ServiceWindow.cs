using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that on a telephone belong to the system or a store: the till, clips, the login. They lie above
/// everything, are not on the stack of screens, and stop the game below. Those that ask something bring exactly one
/// answer.
/// </summary>
public abstract class ServiceWindow : Component
{
    /// <summary>Ids of the movements in the templates.</summary>
    private const string Opening = "0",
        Closing = "1";

    /// <summary>This window has stopped the game.</summary>
    private bool hasPausedGame;

    /// <summary>The shape of the screen for which the window is laid out; null before the first frame.</summary>
    private bool? isWide;

    /// <summary>The window on top; null if none is open. Only this one closes by the back key.</summary>
    public static ServiceWindow? Newest => ServicePlane.NewestWindow;

    /// <summary>Called by the close button and the back key.</summary>
    public abstract void OnClose();

    /// <summary>Makes a window of its template; it is shown by <see cref="Show"/> once its fields are set.</summary>
    protected static T Create<T>(string template)
        where T : ServiceWindow, new() => ServicePlane.Spawn(template).GetOrAdd<T>();

    /// <summary>Stops the game, and opens the window.</summary>
    protected void Show()
    {
        // The game's time stands still: what opens the window must follow the real one.
        foreach (var tween in Object.GetAllInChildren<PreparedTween>(withInactive: true))
            tween.IgnoreTimeScale = true;
        GamePause.Start();
        hasPausedGame = true;
        Object.SetActive(true);
        Object.SetLastSibling();
        PlayOpening(Object);
    }

    /// <summary>
    /// Plays the movement with which a window, or a question inside it, appears. Taps are ignored for a moment.
    /// </summary>
    internal static void PlayOpening(SceneObject window)
    {
        EarlyTaps.StartIgnoring();
        foreach (var tween in window.GetAllInChildren<PreparedTween>())
        {
            if (tween.Id != Opening)
                continue;
            tween.IgnoreTimeScale = true;
            tween.Restart();
        }
    }

    /// <summary>
    /// The window has its answer: the game goes on at once, while it fades. Until it has gone it still stops presses,
    /// which would reach what lies below.
    /// </summary>
    protected void Close()
    {
        // Its object stays, to fade. OnDisable lets the game go on.
        Destroy(this);
        foreach (var control in Object.GetAllInChildren<Control>(withInactive: true))
            control.Interactable = false;
        PlayClosing();
        // Removes the window when it has faded.
        Object.Add<ClosingWindow>();
    }

    private void PlayClosing()
    {
        foreach (var tween in Object.GetAllInChildren<PreparedTween>())
            if (tween.Id == Closing)
                tween.Restart();
    }

    private void OnBackKey()
    {
        if (ReferenceEquals(Newest, this))
            OnClose();
    }

    protected override void OnEnable() => Touches.BackPressed += OnBackKey;

    protected override void OnDisable()
    {
        Touches.BackPressed -= OnBackKey;
        if (!hasPausedGame)
            return;
        hasPausedGame = false;
        GamePause.End();
    }

    protected override void OnFrame()
    {
        GamePause.KeepPaused();
        EarlyTaps.Update();
        FollowShape();
    }

    /// <summary>
    /// Lays the window out anew when the player turns or resizes the screen, also while the layout of the game below is
    /// locked.
    /// </summary>
    private void FollowShape()
    {
        if (isWide == DeviceScreen.IsWide)
            return;
        isWide = DeviceScreen.IsWide;
        var orientation = DeviceScreen.IsWide ? Orientation.Landscape : Orientation.Portrait;
        foreach (var part in Object.GetAllInChildren<OrientationAdapter>())
            part.OnOrientationChanged(orientation);
    }

    protected void SetText(string path, string text) => Object.Require(path).Require<TextView>().Text = text;
}
