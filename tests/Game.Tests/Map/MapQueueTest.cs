using Pelloria.Engine;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Base of tests with windows and actions that wait on the map until the player has time for them.
/// </summary>
public abstract class MapQueueTest : WindowPlayTest
{
    /// <summary>Lets a window wait. Names such as "first", for which there is no template, get an empty one.</summary>
    protected static void Add(string window, PopupPriority priority = PopupPriority.Urgent, bool isNext = false)
    {
        if (!Templates.Exists("UIScreeens/" + window))
            PrepareEmpty(window);
        MapQueue.Enqueue(window, priority, isNext);
    }

    private static void PrepareEmpty(string window)
    {
        var stack = ScreenStack.Instance;
        if (stack.Preloaded.Find(window) is not null)
            return;
        var empty = new SceneObject(window, GameUIController.Instance.UICanvas);
        empty.GetOrAddRect();
        empty.SetActive(false);
        stack.Preloaded.Add(new PreloadedScreen(empty, isFullScreen: false));
    }

    /// <summary>Closes what is on top until the map has been left alone for a while.</summary>
    /// <param name="closesItself">A window that is only waited for.</param>
    /// <returns>The windows, in the order in which they came.</returns>
    protected List<string> CloseAll(float quietSeconds = 2, string closesItself = "")
    {
        List<string> seen = [];
        for (var quiet = 0f; quiet < quietSeconds; quiet += Clock.StepTime)
        {
            Stage.Step();
            if (Top == ScreenNames.Map)
                continue;
            quiet = 0;
            if (Top == closesItself)
            {
                if (seen.LastOrDefault() != Top)
                    seen.Add(Top);
                continue;
            }

            seen.Add(Top);
            ScreenStack.Instance.RequestCloseTop();
        }

        return seen;
    }
}
