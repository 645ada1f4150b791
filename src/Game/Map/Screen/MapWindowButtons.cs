using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons around the map that open the game's own windows: settings, lives, coins, the calendar of bonuses, and
/// the path through all lands.
/// </summary>
public sealed class MapWindowButtons : Component
{
    /// <summary>Seconds after which the sign of waiting disappears, should the window never open.</summary>
    private const float LongestWait = 3;

    // ---- The header ----

    public void OnSettingsButtonPressed() => this.Tap(button: null, nameof(OpenSettings));

    public void OpenSettings() => MapTaps.OpenWindow("SettingsScreen");

    public void OnLifeButtonPressed(Button button) => this.Tap(button, nameof(OpenLives));

    public void OpenLives() => LifeWindows.Open(leadsToLevel: false);

    public void OnCoinsButtonPressed(Button button) => this.Tap(button, nameof(OpenCoinsShop));

    public void OpenCoinsShop()
    {
        if (MapController.IsMapOnTop)
            ShopScreen.Open(ScreenNames.Map);
    }

    // ---- Windows with a sign of waiting, from the tap until they open ----

    public void OnMegaBonusButtonPressed(Button button)
    {
        if (this.Tap(button, nameof(OpenMegaBonus)) && MapController.IsMapOnTop)
            BeginWait();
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
        OpenAndEndWait(isOnlyCardLeft ? nameof(DailyRewards) : nameof(MegaBonus));
    }

    public void OnMapListButtonPressed(Button button)
    {
        if (this.Tap(button, nameof(OpenMapList)))
            BeginWait();
    }

    public void OpenMapList() => OpenAndEndWait(nameof(MapProgress));

    /// <summary>The cloud has no part in this, but its sign says what the player needs to know.</summary>
    private static void BeginWait() => CloudWait.Instance.Begin(ScreenNames.Map, LongestWait);

    private static void OpenAndEndWait(string window)
    {
        MapTaps.OpenWindow(window);
        CloudWait.Instance.End(ScreenNames.Map);
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
    }
}
