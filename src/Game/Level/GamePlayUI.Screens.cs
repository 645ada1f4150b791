namespace Pelloria.Game;

/// <summary>What other screens ask of the level's screen: the back key, the end of a rescue offer, its panels.</summary>
public partial class GamePlayUI : INavigationController
{
    /// <summary>The board is never closed by the back key.</summary>
    public bool OnBackButton() => false;

    /// <summary>The rescue offer is settled: taken, paid with a video, won at the wheel.</summary>
    public void OnGameRescueFinished(bool rescueStatus, bool HasWatchedVideoAd, bool isFromSpin)
    {
    }

    public void ShowPowerPanel()
    {
    }
}
