using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What waits to be shown on the map: one window after the other, as soon as the map is on top.</summary>
public sealed partial class EpisodeScreenManager
{
    /// <summary>The player has won the last level of the game.</summary>
    public bool DoShowComingSoon;

    /// <summary>The map was reached from the window of a won level.</summary>
    public bool isFromLevelComplete_spotad;

    private static readonly List<PopupQueue> waiting = [];

    public static void AddDetailsInPopupList(PopupQueue classInstance)
    {
        if (waiting.Exists(one => one.name == classInstance.name)) return;
        waiting.Add(classInstance);
        if (waiting.Count == 1 && instance != null) instance.StartRoutine(ShowWaiting());
    }

    private static IEnumerator<Wait> ShowWaiting()
    {
        while (waiting.Count > 0)
        {
            yield return Wait.Frame;
            if (StackManager.instance.PeekScreenName() != ScreenNames.EpisodeScreen || EpisodeScreen.instance!.shouldWaitTillAnimationCompletion
                || !InputController.canInput) continue;
            StackManager.instance.SpawnUIScreen(waiting[0].name, false);
            waiting.RemoveAt(0);
        }
    }
}

public sealed partial class EpisodeScreen
{
    /// <summary>Something flies over the map; nothing may open until it has landed.</summary>
    public bool shouldWaitTillAnimationCompletion;

    /// <summary>A new life is there.</summary>
    public IEnumerator<Wait> HeartAnim()
    {
        yield return Wait.Seconds(1);
        shouldWaitTillAnimationCompletion = false;
    }
}
