using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from the window into the level: after a tap on "Play", or without one after a clip. A player without lives
/// comes to the window for lives instead.
/// </summary>
public partial class BoostScreen
{
    /// <summary>
    /// From the tap on "Play" until the loading picture begins to appear. Together with its appearance this takes 0.4
    /// seconds.
    /// </summary>
    private const float StartDelay = 0.4f - LoadingOverlay.FadeInTime;

    /// <summary>
    /// What the player's crown for wins in a row brings to the level. The window shows that crown, so it also counts if
    /// its event ends while the window is open.
    /// </summary>
    private List<RewardItem> crownPowers = [];

    private void NoteCrownPowers()
    {
        var crown = TrophyTournamentManager.Instance;
        crownPowers = crown.BringsPowersToLevel ? crown.CurrentRewards : [];
    }

    /// <summary>The player has asked for the level, and it opens in a moment.</summary>
    protected bool IsStarting { get; private set; }

    public void OnPlayButtonPressed(Button button)
    {
        if (ButtonTaps.TryTap(button, inputPause: null))
            StartRoutine(LeaveForLevel(isTapped: true));
    }

    /// <summary>Starts the level without a tap on "Play".</summary>
    public void StartLevel()
    {
        InputController.Instance.DisableInput();
        StartRoutine(LeaveForLevel(isTapped: false));
    }

    /// <param name="isTapped">The player has tapped "Play", and sees the button give way first.</param>
    private IEnumerator<Wait> LeaveForLevel(bool isTapped)
    {
        IsStarting = true;
        if (isTapped)
            yield return Wait.Seconds(StartDelay);
        var hasLife = LifeController.Instance == null || LifeController.Instance.HasLife;
        if (hasLife)
        {
            GameUIController.Instance.ShowLoadingHintScreen(LevelLaunch.LoadingTime, fadesIn: true);
            // Until the picture covers the map, the map must still be there.
            yield return Wait.Seconds(LoadingOverlay.FadeInTime);
        }

        IsStarting = false;
        if (hasLife)
            OpenLevel();
        else
            LeaveForLives();
    }

    private void OpenLevel()
    {
        ScreenStack.Instance.HideMap();
        Object.PlayClosing();
        LevelLaunch.Open(OfferedBoosts, crownPowers);
    }

    private void LeaveForLives()
    {
        InputController.Instance.EnableInput();
        ScreenStack.Instance.Close(Object);
        if (MapScreen.Instance != null)
            LifeWindows.Open(leadsToLevel: true);
    }
}
