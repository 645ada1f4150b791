using Pelloria.Engine;

namespace Pelloria.Game.Tests.Shell;

/// <summary>Base of tests in the main scene, with plain objects for the screens that stand ready.</summary>
public abstract class ScreenTests : StageTest
{
    protected ScreenTests()
    {
        GameStart.OpenScene("MainScene");
        Stage.Step();
        // What the map does by itself is no matter here.
        EngineObject.Destroy(MapController.Instance!);
        Stage.Run(0.1f);
        foreach (
            var (name, isScreen) in new[]
            {
                ("BoostScreen", false),
                ("GamePlay", true),
                ("LevelFail", false),
                ("LevelComplete", false),
            }
        )
        {
            if (Stack.FindReady(name) is { Screen: { } real })
                EngineObject.Destroy(real);
            var screen = new SceneObject(name, Canvas);
            screen.AddRect();
            screen.Add<WindowRules>().GoesWithLevel = name == "BoostScreen";
            screen.Require<WindowRules>().EndsLevel = name.StartsWith("LevelF") || name.StartsWith("LevelC");
            screen.SetActive(false);
            Stack.AddReady(new PreloadedScreen(screen, isScreen));
        }

        ScreenStack.OnScreenChanged += (opened, name) => Told.Add((opened ? "+" : "-") + name);
    }

    protected static ScreenStack Stack => ScreenStack.Instance;

    protected static SceneObject Canvas => GameUIController.Instance.UICanvas!;

    /// <summary>What the event of opened and closed screens said.</summary>
    protected List<string> Told { get; } = [];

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
