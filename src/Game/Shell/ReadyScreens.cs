using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells the stack which screens stand ready below this object, and begins with the one that is shown.</summary>
public sealed class ReadyScreens : Component
{
    /// <summary>Place in the stack's table, and whether the screen hides what is below it.</summary>
    private static readonly (string Name, int Slot, bool IsScreen)[] Known =
    [
        (ScreenNames.EpisodeScreen, 1, true),
        (ScreenNames.BoostScreen, 2, false),
        (ScreenNames.GamePlay, 3, true),
        (ScreenNames.LevelComplete, 5, false),
        (ScreenNames.LevelFail, 4, false),
    ];

    protected override void OnCreate()
    {
        var stack = StackManager.instance;
        foreach (var (name, slot, isScreen) in Known)
            if (Object.Find(name) is { } screen) stack.prespawedScreens[slot] = new PrespawedScreen(screen, isScreen);
    }

    protected override void OnStart()
    {
        foreach (var (name, _, isScreen) in Known)
            if (isScreen && Object.Find(name) is { ActiveSelf: true } screen) StackManager.instance.PushScreen(screen);
    }
}
