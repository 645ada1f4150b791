using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A panel with three tabs at the right edge of a wide map. Each slides in a screen beside the road: the settings, the
/// list of maps, or the inbox. Today only the developer panel shows it.
/// </summary>
public sealed partial class RightSidePanel : Component
{
    private const float PressPause = 0.6f,
        ClosePause = 1,
        CloseTime = 0.35f,
        MapChangeDelay = 0.2f;

    /// <summary>Ids of the template's movements: in, out, and out at once.</summary>
    private const string SlidingIn = "0",
        SlidingOut = "1",
        OutAtOnce = "2";

    public enum Tab
    {
        None,
        Settings,
        Map,
        Inbox,
    }

    private SidePanelScreen screen = null!;

    /// <summary>
    /// The map that the player has chosen in the list; null if none was chosen since the panel was opened. With one,
    /// the panel closes by itself in a moment, and not before.
    /// </summary>
    private int? chosenMap;

    /// <summary>The open tab. It stays the same while the panel slides out, and is none after that.</summary>
    public Tab CurrentTab { get; private set; }

    /// <summary>False as soon as the panel begins to slide out.</summary>
    private static bool IsOpen
    {
        get => GameUIController.Instance.IsSidePanelOpen;
        set => GameUIController.Instance.NoteSidePanel(value);
    }

    /// <summary>Whether the back key closes the panel while this screen is on top.</summary>
    public static bool IsSidePanelScreen(string screen) =>
        screen is "SettingsScreen" or "MapProgress" || screen.Contains("Facebook", StringComparison.Ordinal);

    protected override void OnCreate() => screen = new SidePanelScreen(Object);

    protected override void OnEnable()
    {
        Touches.BackPressed += OnBackKey;
        ScreenNews.OnScreenChanged += OnScreenChanged;
        FacebookManager.OnInitCompleted += OnInitCompleted;
        ShowShade(false);
        ShowInboxTab();
    }

    protected override void OnDisable()
    {
        Touches.BackPressed -= OnBackKey;
        ScreenNews.OnScreenChanged -= OnScreenChanged;
        FacebookManager.OnInitCompleted -= OnInitCompleted;
        if (CurrentTab != Tab.None)
            FinishClosing();
        ShowShade(false);
    }

    // ---- Opening ----

    /// <param name="name">As the template's buttons give it.</param>
    public void OnTabPressed(string name)
    {
        var tab = name switch
        {
            "settings" => Tab.Settings,
            "map" => Tab.Map,
            "inbox" => Tab.Inbox,
            _ => Tab.None,
        };
        Press(tab);
    }

    private void Press(Tab tab)
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.PlayTapSound();
        ToggleTab(tab);
    }

    /// <summary>Opens a tab, or closes it if it is the open one.</summary>
    private void ToggleTab(Tab tab)
    {
        if (!IsOpen)
        {
            OpenTab(tab);
            return;
        }

        var isOtherTab = tab != Tab.None && tab != CurrentTab;
        if (isOtherTab)
        {
            FinishClosing();
            InputController.Instance.EnableInput();
            OpenTab(tab);
        }
        else
        {
            BeginClosing();
        }
    }

    private void OpenTab(Tab tab)
    {
        CancelCalls(nameof(FinishClosing));
        if (CurrentTab != Tab.None)
            FinishClosing();
        IsOpen = true;
        CurrentTab = tab;
        chosenMap = null;
        ShowTabs();
        screen.Open(ScreenOf(tab));
        ShowShade(true);
        Tween.RestartAll(Object, SlidingIn);
    }

    private static string ScreenOf(Tab tab) =>
        tab switch
        {
            Tab.Settings => "SettingsScreen",
            Tab.Map => "MapProgress",
            _ when !Internet.IsReachable => "Facebook-Connection",
            _ => FacebookManager.Instance.IsLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message",
        };

    /// <summary>The player has chosen a map in the list: the road goes there, and the panel closes.</summary>
    public void OnChangeMap(int episode)
    {
        chosenMap = episode;
        CallLater(nameof(ChangeMap), MapChangeDelay);
    }

    public void ChangeMap()
    {
        if (MapScreen.Instance != null && chosenMap is { } episode)
            MapScreen.Instance.Paging.ScrollToEpisode(episode);
        CloseAtOnce();
    }

    // ---- Closing ----

    /// <summary>A tap on the shade, or the end of the screen in the panel.</summary>
    public void ClosePanel()
    {
        if (chosenMap is not null)
            return;
        InputController.Instance.DisableInputFor(ClosePause);
        BeginClosing();
    }

    /// <summary>Closes the panel without a movement.</summary>
    public void CloseAtOnce()
    {
        Tween.RestartAll(Object, OutAtOnce);
        FinishClosing();
    }

    /// <summary>Lets the panel slide out. <see cref="FinishClosing"/> follows once it has gone.</summary>
    private void BeginClosing()
    {
        IsOpen = false;
        ShowTabs();
        ShowShade(false);
        Tween.RestartAll(Object, SlidingOut);
        CallLater(nameof(FinishClosing), CloseTime);
    }

    /// <summary>Removes the screen in the panel, and tells that the panel has closed.</summary>
    public void FinishClosing()
    {
        CancelCalls(nameof(FinishClosing));
        screen.Remove();
        CurrentTab = Tab.None;
        IsOpen = false;
        ShowTabs();
        ShowShade(false);
        ScreenNews.NotifyScreenChanged(isOpened: false, Object.Name);
    }

    private void OnScreenChanged(bool isOpened, string name)
    {
        var hasLostScreen = !isOpened && screen.IsClosing;
        if (hasLostScreen && IsOpen)
            ClosePanel();
    }

    private void OnBackKey()
    {
        if (!IsOpen || CurrentTab == Tab.None)
            return;
        // Like a tap on the open tab, which closes it.
        if (IsSidePanelScreen(ScreenStack.Instance.PeekScreenName()))
            Press(CurrentTab);
    }
}
