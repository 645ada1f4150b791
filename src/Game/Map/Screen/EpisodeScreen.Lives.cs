using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where new lives come from.</summary>
public sealed partial class EpisodeScreen
{
    /// <summary>The window for new lives. Those who have them all are only told so.</summary>
    /// <param name="openBoostScreen">The player was on the way into a level: its window follows.</param>
    public void OpenLifeScreen(bool openBoostScreen)
    {
        const string window = "Life-Refill", notice = "lives_full_text";
        var lives = LifeController.instance;
        if (lives == null || lives.livesCount >= lives.maxLivesCount)
        {
            if (Object.Find(notice) != null || ParticleSpawner.ParticlePool.Spawn(notice, Object) is not { } text) return;
            text.Name = notice;
            text.LocalScale = Vector3.One;
            text.AnchoredPosition3 = new Vector3(0, OrientationDetector.instance.currentOrientation == OrientationDetector.Portrait ? 365 : 190, 0);
            return;
        }

        var offersClip = AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.LifeScreen);
        var opened = StackManager.instance.SpawnUIScreen(
            lives.livesCount > 0 && Constants.isFacebookAvaiable ? window : offersClip ? window + "-Zero-Ad" : window + "-Zero", false);
        if (opened == null) return;
        opened.Name = window;
        if (opened.Get<LifeScreen>() is { } screen) screen.shouldOpenBoostScreen = openBoostScreen;
    }
}
