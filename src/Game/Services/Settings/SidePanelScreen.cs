using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The screen that <see cref="RightSidePanel"/> shows. It is on the stack of screens like any other.</summary>
internal sealed class SidePanelScreen(SceneObject panel)
{
    private const float Scale = 0.9f;

    private SceneObject? screen;

    private static ScreenStack Stack => ScreenStack.Instance;

    /// <summary>It has just been closed, by its own button or on the way to another window.</summary>
    internal bool IsClosing => screen != null && ScreenNews.ChangingScreen == screen;

    internal void Open(string name)
    {
        screen = Stack.OpenScreen(name);
        if (screen != null)
            PlaceInPanel(screen);
    }

    /// <summary>Places a screen in the panel, in its upright form although the game's window is wide.</summary>
    private void PlaceInPanel(SceneObject opened)
    {
        opened.GetOrAdd<WindowRules>().BackKey = WindowRules.BackKeyUse.NothingInSidePanel;
        opened.ShowPart("Shade", false);
        opened.SetParent(panel.Require("hosted"), keepWorldTransform: false);
        opened.PlaceAsWindow();
        opened.LocalScale = new Vector3(Scale, Scale, 1);
        foreach (var frame in opened.GetAllBelow<WindowFrame>())
        {
            frame.Enabled = false;
            frame.OnOrientationChanged(OrientationDetector.Portrait);
        }
    }

    internal void Hide()
    {
        if (screen != null)
            screen.SetActive(false);
    }

    /// <summary>Removes the screen, wherever it is on the stack.</summary>
    internal void Remove()
    {
        if (screen != null)
        {
            Stack.TakeOffStack(screen);
            EngineObject.Destroy(screen);
        }

        screen = null;
    }
}
