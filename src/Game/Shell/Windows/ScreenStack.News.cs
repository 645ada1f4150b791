using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the rest of the game which screen has opened or closed.</summary>
public partial class ScreenStack
{
    /// <summary>Under this key the report of a crash names the screen that was opened last.</summary>
    private const string CrashReportKey = "CurrentScreen";

    /// <summary>
    /// Tells that a screen was opened (true) or closed, and its name. <see cref="ChangingScreen"/> is the screen
    /// itself.
    /// </summary>
    public static event Action<bool, string>? OnScreenChanged;

    /// <summary>The screen that <see cref="OnScreenChanged"/> is telling of; null when nothing is told.</summary>
    public SceneObject? ChangingScreen { get; private set; }

    /// <summary>For what isn't in the stack, but acts like a screen.</summary>
    public void NotifyScreenChanged(bool isOpened, string name) => Listeners.Call(OnScreenChanged, isOpened, name);

    /// <summary>The same, and notes the name for the report of a crash.</summary>
    public void NotifyAndNoteScreen(bool isOpened, string name)
    {
        NoteForCrashReport(name);
        NotifyScreenChanged(isOpened, name);
    }

    private void TellOpened(SceneObject screen)
    {
        NoteForCrashReport(screen.Name);
        TellChange(isOpened: true, screen);
    }

    private void TellClosed(SceneObject screen) => TellChange(isOpened: false, screen);

    private void TellChange(bool isOpened, SceneObject screen)
    {
        // A listener may open or close another screen, and that is told in between.
        var outerChange = ChangingScreen;
        ChangingScreen = screen;
        NotifyScreenChanged(isOpened, screen.Name);
        ChangingScreen = outerChange;
    }

    /// <summary>Notes nothing while nobody listens to the screens.</summary>
    private static void NoteForCrashReport(string screen)
    {
        if (OnScreenChanged is not null)
            FirebaseController.Instance.SetCustomKey(CrashReportKey, screen);
    }
}
