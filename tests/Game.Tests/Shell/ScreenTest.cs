using Pelloria.Engine;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// Base of tests in the main scene. Plain objects take the place of the big screens: the level, its result, and the
/// window before it.
/// </summary>
public abstract class ScreenTest : StageTest
{
    protected ScreenTest()
    {
        GameStart.OpenScene("MainScene");
        Stage.Step();
        // What the map does by itself is no matter here.
        EngineObject.Destroy(MapController.Instance!);
        Stage.Run(0.1f);

        Replace(ScreenNames.BoostScreen, isFullScreen: false, rules => rules.ClosesWithLevel = true);
        Replace("GamePlay", isFullScreen: true, _ => { });
        Replace("LevelFail", isFullScreen: false, rules => rules.EndsLevel = true);
        Replace("LevelComplete", isFullScreen: false, rules => rules.EndsLevel = true);

        ScreenEvents.OnScreenChanged += (opened, name) => ScreenChanges.Add((opened ? "+" : "-") + name);
    }

    private static void Replace(string name, bool isFullScreen, Action<WindowRules> setRules)
    {
        if (Stack.Preloaded.Find(name) is { Screen: { } real })
            EngineObject.Destroy(real);
        var screen = new SceneObject(name, Canvas);
        screen.GetOrAddRect();
        setRules(screen.Add<WindowRules>());
        screen.SetActive(false);
        Stack.Preloaded.Add(new PreloadedScreen(screen, isFullScreen));
    }

    protected static ScreenStack Stack => ScreenStack.Instance;

    protected static SceneObject Canvas => GameUIController.Instance.UICanvas!;

    /// <summary>
    /// What the game was told of its screens: "+GamePlay" for one that opened, "-GamePlay" when it closed.
    /// </summary>
    protected List<string> ScreenChanges { get; } = [];

    /// <summary>The open screens, from the lowest to the one on top, with spaces between them.</summary>
    protected static string Names =>
        string.Join(" ", Stack.OpenScreens.Where(screen => screen != null).Select(screen => screen.Name));

    protected static SceneObject Open(string name) => Stack.OpenScreen(name)!;

    /// <summary>A window without a template, with rules of its own.</summary>
    protected static SceneObject Push(string name, Action<WindowRules>? rules = null)
    {
        var window = new SceneObject(name, Canvas);
        rules?.Invoke(window.Add<WindowRules>());
        Stack.PushScreen(window);
        return window;
    }

    protected void PressBack()
    {
        Stage.Service<InputService>().Back();
        Stage.Step();
    }

    protected void Tap(string name)
    {
        Stage.Service<InputService>().Script = new InputScript(Stage, $"tap {name}");
        Stage.Run(0.1f);
    }
}
