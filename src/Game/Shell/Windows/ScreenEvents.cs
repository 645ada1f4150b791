using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the rest of the game which screen has opened or closed.</summary>
public static class ScreenEvents
{
    /// <summary>Under this key the report of a crash names the screen that was opened last.</summary>
    private const string CrashReportKey = "CurrentScreen";

    /// <summary>
    /// Tells whether a screen was opened (true) or closed, and its name. Listeners who need the screen itself ask for
    /// <see cref="ChangingScreen"/>.
    /// </summary>
    public static event Action<bool, string>? OnScreenChanged;

    /// <summary>The screen of which listeners are being told; null at any other time.</summary>
    public static SceneObject? ChangingScreen { get; private set; }

    internal static void NotifyOpened(SceneObject screen)
    {
        RecordForCrashReport(screen.Name);
        NotifyChange(isOpened: true, screen);
    }

    internal static void NotifyClosed(SceneObject screen) => NotifyChange(isOpened: false, screen);

    /// <summary>For what isn't in the <see cref="ScreenStack"/>, but acts like a screen.</summary>
    public static void NotifyScreenChanged(bool isOpened, string name) =>
        Listeners.Call(OnScreenChanged, isOpened, name);

    private static void NotifyChange(bool isOpened, SceneObject screen)
    {
        // A listener may open or close another screen, and that is told in between.
        var outerChange = ChangingScreen;
        ChangingScreen = screen;
        NotifyScreenChanged(isOpened, screen.Name);
        ChangingScreen = outerChange;
    }

    private static void RecordForCrashReport(string screen)
    {
        // Before the game has begun, nobody listens.
        var hasGameBegun = OnScreenChanged is not null;
        if (hasGameBegun)
            CrashNotes.SetFact(CrashReportKey, screen);
    }
}
