using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons around the map that open the game's own windows: settings, lives, coins, the calendar of bonuses, and
/// the list of all lands.
/// </summary>
public sealed class MapWindowButtons : Component
{
    /// <summary>Seconds after which a window opens without an answer of the cloud.</summary>
    private const float CloudTimeout = 3;

    // ---- The header ----

    public void OnSettingsButtonPressed() => this.TapOnMap(button: null, nameof(OpenSettings));

    public void OpenSettings() => MapTaps.OpenWindow("SettingsScreen");

    public void OnLifeButtonPressed(Button button) => this.TapOnMap(button, nameof(OpenLives));

    public void OpenLives() => LifeWindows.Open(leadsToLevel: false);

    public void OnCoinsButtonPressed(Button button) => this.TapOnMap(button, nameof(OpenCoinsShop));

    public void OpenCoinsShop()
    {
        if (MapController.IsMapOnTop)
            ShopScreen.Open(ScreenNames.Map);
    }

    // ---- Windows that wait for the cloud ----

    public void OnMegaBonusButtonPressed(Button button)
    {
        if (this.TapOnMap(button, nameof(OpenMegaBonus)) && MapController.IsMapOnTop)
            WaitForCloud();
    }

    /// <summary>
    /// Opens the calendar of bonuses. After its last one only the card of the day is left: if it waits, it is shown at
    /// once.
    /// </summary>
    public void OpenMegaBonus()
    {
        var bonus = MegaBonusManager.Instance;
        DailyCard.Instance.AnnounceIfDue();
        var isBonusLeft = bonus.IsMegaBonusWaiting || bonus.SecondsToNextBonus() > 0;
        var isOnlyCardLeft = DailyCard.Instance.IsWaiting && !isBonusLeft;
        OpenAfterCloud(isOnlyCardLeft ? nameof(DailyRewards) : nameof(MegaBonus));
    }

    public void OnMapListButtonPressed(Button button)
    {
        if (this.TapOnMap(button, nameof(OpenMapList)))
            WaitForCloud();
    }

    public void OpenMapList() => OpenAfterCloud(nameof(MapProgress));

    private static void WaitForCloud() => CloudWait.Instance.Begin(ScreenNames.Map, CloudTimeout);

    /// <summary>
    /// Opens a window and ends <see cref="WaitForCloud"/>, which would shut the input for good otherwise.
    /// </summary>
    private static void OpenAfterCloud(string window)
    {
        MapTaps.OpenWindow(window);
        CloudWait.Instance.End(ScreenNames.Map);
        InputController.Instance.DisableInputFor(MapTaps.InputPause);
    }
}
