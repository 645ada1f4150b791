using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the stack which screens stand ready in the scene, and puts them in their order on the canvas.
/// </summary>
internal static class PreloadedScreenSetup
{
    /// <summary>
    /// The index is the screen's place on the canvas. A screen that is not full lies over the one below, which stays
    /// visible.
    /// </summary>
    private static readonly (string Name, bool IsFullScreen, int Index)[] Known =
    [
        (ScreenNames.Map, IsFullScreen: true, Index: 3),
        (ScreenNames.BoostScreen, IsFullScreen: false, Index: 4),
        (ScreenNames.Level, IsFullScreen: true, Index: 5),
        (ScreenNames.LevelComplete, IsFullScreen: false, Index: 6),
        (ScreenNames.LevelFail, IsFullScreen: false, Index: 7),
    ];

    /// <summary>
    /// The stack of screens. The first one outlives its scene: when the scene is opened again it brings a second, which
    /// removes itself.
    /// </summary>
    /// <param name="own">The object with the scene's own stack. If it is not active yet, the stack hasn't registered
    /// itself, and asking for the instance would make another one.</param>
    public static ScreenStack? StackOf(SceneObject? own) =>
        ScreenStack.HasInstance ? ScreenStack.Instance
        : own != null ? own.Require<ScreenStack>()
        : null;

    /// <summary>
    /// Moves the screens out of their container to their places, and tells the stack that they are ready.
    /// </summary>
    /// <param name="container">Holds the screens when the scene loads; those it lacks are left out.</param>
    /// <param name="stackObject">See <see cref="StackOf"/>.</param>
    /// <param name="loader">The screens become its siblings.</param>
    public static void Register(SceneObject? container, SceneObject? stackObject, SceneObject loader)
    {
        if (container == null || StackOf(stackObject) is not { } stack)
            return;
        foreach (var (name, isFullScreen, index) in Known)
        {
            if (container.Find(name) is not { } screen)
                continue;
            stack.Preloaded.Add(new PreloadedScreen(screen, isFullScreen));
            screen.SetParent(loader.Parent, keepWorldTransform: false);
            screen.SiblingIndex = index;
        }
    }
}
