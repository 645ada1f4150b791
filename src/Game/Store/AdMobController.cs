namespace Pelloria.Game;

/// <summary>Videos that pay a reward. None is ever ready while no advertising service is set up.</summary>
public sealed class AdMobController : Singleton<AdMobController>
{
    public enum AdPlacement
    {
        Rescue = 1,
        LifeScreen = 2,
        BoostScreen = 3,
        Other = 4,
        DoubleDailyRewards = 5,
        FreeCoins = 6,
        FreePower = 7,
        ReMatchEvent = 8,
        FreeMoves = 9,
        PowerCombo = 10,
        InAppFailCoins = 11,
    }

    public Func<bool> VideoReady = () => false;

    public bool IsAdAvailable(AdPlacement adFrom) => Constants.isAdMobAdsEnable && VideoReady();
}
