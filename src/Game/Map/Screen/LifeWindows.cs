using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the window that gives lives, or says on the map that the player has all of them.</summary>
internal static class LifeWindows
{
    /// <summary>All forms of the window get this name once they are open.</summary>
    private const string Name = "Life-Refill";

    /// <param name="leadsToLevel">The player was on the way into a level: its window follows.</param>
    public static void Open(bool leadsToLevel)
    {
        var lives = LifeController.Instance;
        if (lives == null)
            return;
        if (lives.LivesCount == LifeController.MaxLivesCount)
        {
            ShowLivesFull(MapScreen.Instance!.Object);
            return;
        }

        var window = ScreenStack.Instance.OpenScreen(ChooseTemplate(lives.LivesCount));
        if (window == null)
            return;
        window.Name = Name;
        if (leadsToLevel && window.Get<LifeScreen>() is { } screen)
            screen.LeadToLevel();
    }

    /// <summary>The window's form depends on whether friends or a short film can help.</summary>
    private static string ChooseTemplate(int lives)
    {
        if (lives > 0 && FacebookManager.IsAvailable)
            return Name;
        return AdMobController.Instance.IsClipAvailable() ? "Life-Refill-Zero-Ad" : "Life-Refill-Zero";
    }

    private static void ShowLivesFull(SceneObject map)
    {
        const string template = "lives_full_text";
        const float height = 365,
            wideHeight = 190;
        if (map.Find(template) != null || ParticleSpawner.ParticlePool.Spawn(template) is not { } text)
            return;
        text.SetParent(map, keepWorldTransform: false);
        text.LocalScale = Vector3.One;
        text.AnchoredPosition3 = new Vector3(0, OrientationDetector.IsLandscape ? wideHeight : height, 0);
    }
}
