using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clips between levels. None is ever ready while no advertising service is set up.</summary>
public sealed class AdMobController_Interstitial : Singleton<AdMobController_Interstitial>
{
    public bool IsAdAvailable;

    public int Shown;

    /// <summary>The clips have started.</summary>
    public void Init()
    {
    }

    public void RequestInterstitial()
    {
    }

    public void ShowInterstitial() => Shown++;

    /// <summary>The clip that is ready will not be shown.</summary>
    public void Drop() => IsAdAvailable = false;
}

/// <summary>Counts the ends of levels: only now and then one is followed by a clip.</summary>
public static class AdsAttemptCounter
{
    public static int AttemptCount;

    public static bool DoShowAd;

    /// <summary>A new session begins. In the very first one nobody is shown any.</summary>
    public static void OnSessionUpdate(int currentSessionCount)
    {
        if (currentSessionCount > 1) (DoShowAd, AttemptCount) = (true, 0);
    }

    public static void IncreaseAttemptCount() => AttemptCount++;

    /// <summary>Whether it is time. If so, it counts anew.</summary>
    public static bool DoDisplayAd() => false;
}
