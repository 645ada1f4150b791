using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the window that gives lives, or says that the player has all of them.</summary>
public partial class MapScreen
{
    /// <summary>The window's form depends on whether friends or a short film can help.</summary>
    /// <param name="openBoostScreen">The player was on the way into a level: its window follows.</param>
    public void OpenLifeScreen(bool openBoostScreen)
    {
        // All forms answer to one name, by which others look for the window.
        const string name = "Life-Refill";
        var lives = LifeController.Instance;
        if (lives == null)
            return;
        if (lives.LivesCount == LifeController.MaxLivesCount)
        {
            TellLivesFull();
            return;
        }

        string template;
        if (lives.LivesCount > 0 && Constants.IsFacebookAvailable)
            template = name;
        else
            template = AdMobController.Instance.IsAdAvailable() ? "Life-Refill-Zero-Ad" : "Life-Refill-Zero";
        var window = Stack.OpenScreen(template);
        if (window == null)
            return;
        window.Name = name;
        if (openBoostScreen && window.Get<LifeScreen>() is { } screen)
            screen.LeadToLevel();
    }

    private void TellLivesFull()
    {
        const string template = "lives_full_text";
        const float height = 365,
            wideHeight = 190;
        if (Object.Find(template) != null || ParticleSpawner.ParticlePool.Spawn(template) is not { } text)
            return;
        text.SetParent(Object, false);
        text.LocalScale = Vector3.One;
        text.AnchoredPosition3 = new Vector3(0, OrientationDetector.IsLandscape ? wideHeight : height, 0);
    }
}
