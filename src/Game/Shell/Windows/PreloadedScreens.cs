using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows the screens that stand ready in the main scene, open or not. <see cref="ScreenStack"/> only shows and hides
/// them.
/// </summary>
public sealed class PreloadedScreens
{
    /// <summary>Some may be gone, together with their scene.</summary>
    private readonly List<PreloadedScreen> known = [];

    /// <summary>Adds a screen. It takes the place of one that had its name.</summary>
    public void Add(PreloadedScreen screen)
    {
        known.RemoveAll(one => one.Screen == null || one.Screen.Name == screen.Screen.Name);
        known.Add(screen);
    }

    public PreloadedScreen? Find(string name) => known.Find(one => one.Screen != null && one.Screen.Name == name);

    public bool Contains(SceneObject? screen) => screen != null && known.Exists(one => one.Screen == screen);

    /// <summary>Map and level are full screens; all others are windows.</summary>
    public bool IsFullScreen(SceneObject screen) => known.Exists(one => one.Screen == screen && one.IsFullScreen);
}
