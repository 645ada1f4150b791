using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads from a level back to the map.</summary>
public static class LevelExit
{
    /// <summary>Seconds for which no tap acts on the map, as it comes in.</summary>
    private const float MapLoading = 1;

    private static ScreenStack Stack => ScreenStack.Instance;

    /// <summary>
    /// Takes the board away, with all that lies over it and the window from which it was opened, and shows the map.
    /// </summary>
    /// <param name="back">What the map is told; null: nothing.</param>
    public static void ShowMap(FinishedLevel? back = null)
    {
        CloseWindowsOverLevel();
        HideTop();
        // The board is gone now. The window from which it was opened goes, too.
        while (Stack.PeekScreen().Query(window => window.ClosesWithLevel))
            HideTop();

        var map = MapController.Instance;
        if (back is not null && map != null)
            map.OnLevelEnded(back);
        InputController.Instance.DisableInputFor(MapLoading);
        Stack.OpenScreen(ScreenNames.Map);
    }

    private static void CloseWindowsOverLevel()
    {
        while (Stack.IsScreenOpen(ScreenNames.Level) && Stack.PeekScreenName() != ScreenNames.Level)
        {
            var window = Stack.PopScreen()!;
            ScreenEvents.NotifyClosed(window);
            Stack.HideOrDestroy(window);
        }
    }

    /// <summary>Nobody is told that this screen closes.</summary>
    private static void HideTop()
    {
        var screen = Stack.PopScreen();
        if (screen != null)
            screen.SetActive(false);
    }
}
