using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the game's screens, opened inside the <see cref="RightSidePanel"/>. It is on the stack of screens like any
/// other.
/// </summary>
internal sealed class SidePanelScreen
{
    private const float Scale = 0.9f;

    private readonly SceneObject? screen;

    internal SidePanelScreen(SceneObject panel, string name)
    {
        screen = ScreenStack.Instance.OpenScreen(name);
        if (screen != null)
            PlaceInPanel(screen, panel);
    }

    /// <summary>Nothing lies over it, so it is the one that the back key means.</summary>
    internal bool IsOnTop => screen != null && ScreenStack.Instance.PeekScreen() == screen;

    /// <summary>The news that listeners are being told now is about this screen.</summary>
    internal bool IsChanging => screen != null && ScreenEvents.ChangingScreen == screen;

    /// <summary>Places a screen in the panel, in its upright form although the game's window is wide.</summary>
    private static void PlaceInPanel(SceneObject screen, SceneObject panel)
    {
        screen.GetOrAdd<WindowRules>().BackKey = WindowRules.BackKeyUse.NothingInSidePanel;
        screen.ShowPart("Shade", false);
        screen.SetParent(panel.Require("hosted"), keepWorldTransform: false);
        screen.PlaceAsWindow();
        screen.LocalScale = new Vector3(Scale, Scale, 1);
        foreach (var frame in screen.GetAllInChildren<WindowFrame>())
        {
            // From now on it does not hear that the window is wide.
            frame.Enabled = false;
            frame.OnOrientationChanged(Orientation.Portrait);
        }
    }

    /// <summary>Removes the screen, wherever it is on the stack.</summary>
    internal void Remove()
    {
        if (screen == null)
            return;
        ScreenStack.Instance.RemoveFromStack(screen);
        EngineObject.Destroy(screen);
    }
}
