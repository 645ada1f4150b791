using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A panel at the right edge of a wide map, with three tabs: the settings, the list of maps, and the inbox. A tap on a
/// tab lets its screen slide in beside the road, and a second tap lets it slide out. Shown by the developer panel.
/// </summary>
public sealed class RightSidePanel : Component
{
    /// <summary>Ids of the template's movements: in, out, and out at once.</summary>
    private const string SlidingIn = "0",
        SlidingOut = "1",
        OutAtOnce = "2";

    /// <summary>Seconds until a panel that slides out has gone.</summary>
    private const float SlideTime = 0.35f;

    /// <summary>
    /// Seconds in which taps are not heard: after one on a tab that moves the panel, and after any other closing.
    /// </summary>
    private const float TabPause = 0.6f,
        ClosePause = 1;

    public enum Tab
    {
        Settings,
        Map,
        Inbox,
    }

    /// <summary>Darkens the map beside an open panel.</summary>
    public SceneObject? Shade;

    /// <summary>What the open tab shows. It stays until the panel has slid out.</summary>
    private SidePanelScreen? screen;

    /// <summary>
    /// A panel is open. Its screens ask for this, which look and act otherwise when they are opened without a panel.
    /// </summary>
    public static bool IsAnyOpen { get; internal set; }

    /// <summary>Null as soon as the panel begins to slide out.</summary>
    public Tab? OpenTab { get; private set; }

    protected override void OnEnable()
    {
        Touches.BackPressed += OnBackKey;
        ScreenEvents.OnScreenChanged += OnScreenChanged;
    }

    protected override void OnDisable()
    {
        Touches.BackPressed -= OnBackKey;
        ScreenEvents.OnScreenChanged -= OnScreenChanged;
        RemoveScreen();
    }

    private void SetOpenTab(Tab? tab)
    {
        OpenTab = tab;
        IsAnyOpen = tab is not null;
        if (Shade != null)
            Shade.SetActive(IsAnyOpen);
        Object.Require("btn-panel").Require<SidePanelTabs>().Show(tab);
    }

    // ---- Taps ----

    /// <param name="name">As content/templates/Map/SidePanel.tpl has it: "settings", "map" or "inbox".</param>
    public void OnTabPressed(string name) => Press(Enum.Parse<Tab>(name, ignoreCase: true));

    private void Press(Tab tab)
    {
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        var willPanelMove = OpenTab is null || OpenTab == tab;
        if (willPanelMove)
            InputController.Instance.DisableInputFor(TabPause);
        if (OpenTab == tab)
            SlideOut();
        else
            Open(tab);
    }

    /// <summary>
    /// Closes the panel, and then does what the back key does on the map: leaves an event, or asks whether to close the
    /// game.
    /// </summary>
    public void OnHomeButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        CloseAtOnce();
        ScreenStack.Instance.RequestCloseTop();
    }

    /// <summary>The back key acts like a second tap on the open tab.</summary>
    private void OnBackKey()
    {
        if (OpenTab is { } tab && screen is { IsOnTop: true })
            Press(tab);
    }

    // ---- Opening ----

    /// <summary>Shows the screen of a tab, in place of any other.</summary>
    private void Open(Tab tab)
    {
        RemoveScreen();
        SetOpenTab(tab);
        screen = new SidePanelScreen(Object, ScreenOf(tab));
        Tween.RestartAll(Object, SlidingIn);
    }

    private static string ScreenOf(Tab tab) =>
        tab switch
        {
            Tab.Settings => "SettingsScreen",
            Tab.Map => nameof(MapProgress),
            _ when !Internet.IsReachable => LoginGate.LoginWindow,
            _ => FacebookManager.Instance.IsLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message",
        };

    // ---- Closing: the panel slides out, and then its screen is removed ----

    /// <summary>The screen in the panel may close itself, by its own button or on the way to another window.</summary>
    private void OnScreenChanged(bool isOpened, string name)
    {
        var hasScreenClosed = !isOpened && screen is { IsChanging: true };
        if (hasScreenClosed && OpenTab is not null)
            ClosePanel();
    }

    /// <summary>Also called by a tap on the shade.</summary>
    public void ClosePanel()
    {
        InputController.Instance.DisableInputFor(ClosePause);
        SlideOut();
    }

    private void SlideOut()
    {
        SetOpenTab(null);
        Tween.RestartAll(Object, SlidingOut);
        CallLater(nameof(RemoveScreen), SlideTime);
    }

    /// <summary>Closes the panel without a movement.</summary>
    internal void CloseAtOnce()
    {
        Tween.RestartAll(Object, OutAtOnce);
        RemoveScreen();
    }

    /// <summary>Removes what the panel shows, if there is anything, and tells that the panel has closed.</summary>
    private void RemoveScreen()
    {
        CancelCalls(nameof(RemoveScreen));
        if (screen is null)
            return;
        screen.Remove();
        screen = null;
        // Only a panel that has slid out has closed its tab before. One that closes at once, or changes it, does so
        // here.
        SetOpenTab(null);
        ScreenEvents.NotifyScreenChanged(isOpened: false, Object.Name);
    }
}
