/*
 * Opens one of three tabs in a side panel, hosts that tab's window under its own object, and
 * removes it again on closing. Taps and the back key enter through SetPanelActive, which passes to
 * managePanel to open, switch or close. Closing has two stages: SlideOut marks the panel closed at
 * once, and DeActivatePanel removes the window CloseTime seconds later. Between the two, IsOpen is
 * false while currentPanel still names the tab, so code that must clean up tests currentPanel
 * instead. Close_Restart skips the wait.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A panel with tabs at the right edge of the map. It holds the settings, the list of maps or the inbox while the road stays in
/// view. Of the screens that it holds one is open at a time.
/// </summary>
public sealed class RightSide_Panel : Component
{
    /// <summary>
    /// Seconds, except HostedScale. CloseTime is shorter than PressPause, so after a tap that
    /// closes the panel the held window is gone before taps count again.
    /// </summary>
    private const float PressPause = 0.6f, CloseTime = 0.35f, Loading = 0.7f, HostedScale = 0.9f;
    private const string Opening = "0", Closing = "1", Leaving = "2";

    /// <summary>Tabs by their number, from 1.</summary>
    private static readonly string[] Tabs = ["", "settings", "map", "inbox"];

    /// <summary>The screens that it holds.</summary>
    public SceneObject? SettingContent, MapContent, MessageContent;

    public ImageView? SettingsButton, MapButton, InboxButton;

    /// <summary>Darkens the map beside it.</summary>
    public SceneObject? go_Background;

    public SceneObject? FBBadge;

    [Names(NameOf.Picture)]
    public string sprite_enable = "", sprite_disable = "";

    /// <summary>
    /// The number of the held tab, 0 for none. It keeps its value while the panel slides out, until
    /// DeActivatePanel resets it.
    /// </summary>
    public int currentPanel, MapNumber = 1;
    /// <summary>
    /// The first makes onClosePresses do nothing until OpenTab clears it. The second is used up by
    /// the next close that gets past that guard: the panel then goes without sliding.
    /// </summary>
    public bool isClosePressCalled, shouldDeactivateDirectly;

    private static StackManager Stack => StackManager.instance;

    /// <summary>
    /// The value lives in GameUIController, so that instance has to exist before the panel opens,
    /// closes or redraws its tabs.
    /// </summary>
    private static bool IsOpen
    {
        get => GameUIController.instance.isSidePanelOpen;
        set => GameUIController.instance.isSidePanelOpen = value;
    }

    /// <summary>
    /// An unknown name gives -1 from IndexOf, which is raised to 0: "map" gives 2, "shop" gives 0.
    /// </summary>
    public static int CurrentPanel(string tab) => Math.Max(Array.IndexOf(Tabs, tab), 0);

    public static string CurrentPanelName(int panel) => panel is 1 or 2 ? Tabs[panel] : "";

    public static bool isSidePenalScreen(string screen) => screen is "SettingsScreen" or "MapProgress" || screen.Contains("Facebook", StringComparison.Ordinal);

    protected override void OnEnable()
    {
        Touches.BackPressed += OnBackKey;
        StackManager.OnScreenStatusUpdatedEvent += OnScreenStatus;
        FacebookManager.OnInitCompleted += OnInitCompleted;
        ShowBackground(false);
        OnInitCompleted(true);
    }

    protected override void OnDisable()
    {
        Touches.BackPressed -= OnBackKey;
        StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatus;
        FacebookManager.OnInitCompleted -= OnInitCompleted;
        // Tests currentPanel, not IsOpen, so that a panel disabled halfway through sliding out
        // still gives up its window.
        if (currentPanel > 0) DeActivatePanel();
        ShowBackground(false);
    }

    // ---- Tabs ----

    public void SetPanelActive(string tab)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(PressPause);
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        managePanel(tab);
    }

    /// <summary>Opens a tab, closes the open one, or changes from one to the other without a movement.</summary>
    public void managePanel(string tab)
    {
        var panel = CurrentPanel(tab);
        if (!IsOpen)
        {
            OpenTab(panel);
            return;
        }

        // The open tab's own name, or an unknown one, is no change and closes the panel.
        var changes = panel > 0 && panel != currentPanel;
        if (changes)
        {
            DeActivatePanel();
            // Ends the pause that SetPanelActive has just begun, so the new tab takes input at
            // once.
            InputController.instance.EnableInput();
            OpenTab(panel);
        }
        else SlideOut(Closing);
    }

    private void OpenTab(int panel)
    {
        // A removal still pending from the last slide would otherwise take away the window opened
        // below.
        CancelCalls(nameof(DeActivatePanel));
        if (currentPanel > 0) DeActivatePanel();
        (IsOpen, currentPanel, isClosePressCalled) = (true, panel, false);
        ShowTabs();
        var screen = Stack.SpawnUIScreen(ScreenOf(panel), doRequireLoading: false, Loading);
        if (screen != null) Host(screen, panel);
        ShowBackground(true);
        Tween.RestartAll(Object, Opening);
    }

    /// <summary>
    /// The network is checked before the login, so an offline player gets the connection window
    /// whether logged in or not.
    /// </summary>
    private static string ScreenOf(int panel) => panel switch
    {
        1 => "SettingsScreen",
        2 => "MapProgress",
        _ when !Internet.IsReachable => "Facebook-Connection",
        _ => FacebookManager.instance.isUserLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message",
    };

    /// <summary>A window keeps its upright form here, whatever the form of the game's own window.</summary>
    private void Host(SceneObject screen, int panel)
    {
        if (panel == 1) SettingContent = screen;
        else if (panel == 2) MapContent = screen;
        else MessageContent = screen;
        screen.GetOrAdd<WindowRules>().BackKey = WindowRules.BackKeyUse.NothingInSidePanel;
        screen.ShowPart("Shade", false);
        screen.SetParent(Object.Require("hosted"), false);
        screen.ResetRectTransform();
        screen.LocalScale = new System.Numerics.Vector3(HostedScale, HostedScale, 1);
        foreach (var frame in screen.GetAllBelow<WindowFrame>())
        {
            frame.Enabled = false;
            frame.OnOrientationChanged(OrientationDetector.Portrait);
        }
    }

    private void ShowTabs()
    {
        foreach (var (tab, number) in new[] { (SettingsButton, 1), (MapButton, 2), (InboxButton, 3) })
        {
            if (tab == null) continue;
            // Needs IsOpen as well, because currentPanel is still set during the slide and the tab
            // would stay lit.
            tab.Sprite = IsOpen && number == currentPanel ? sprite_enable : sprite_disable;
            tab.Object.ShowPart("img-arrow", IsOpen && number == currentPanel);
        }
    }

    // ---- Closing ----

    /// <param name="isLoginCalled">Other screens have opened above the one that it holds.</param>
    public void onClosePresses(bool isLoginCalled)
    {
        if (isClosePressCalled) return;
        isClosePressCalled = true;
        InputController.instance.DisableInputForDelay(1);
        if (shouldDeactivateDirectly && !isLoginCalled) DeActivatePanel();
        else SlideOut(Closing);
        shouldDeactivateDirectly = false;
    }

    public void Close_Restart()
    {
        Tween.RestartAll(Object, Leaving);
        DeActivatePanel();
    }

    private void SlideOut(string movement)
    {
        IsOpen = false;
        ShowTabs();
        ShowBackground(false);
        Tween.RestartAll(Object, movement);
        CallLater(nameof(DeActivatePanel), CloseTime);
    }

    /// <summary>Takes exactly the screens that it holds, wherever they are on the stack.</summary>
    public void DeActivatePanel()
    {
        CancelCalls(nameof(DeActivatePanel));
        foreach (var hosted in new[] { SettingContent, MapContent, MessageContent })
        {
            if (hosted == null) continue;
            // Leaves the stack before it is destroyed, so the stack keeps no destroyed window.
            Stack.GameWindowStack.Remove(hosted);
            Destroy(hosted);
        }

        SettingContent = MapContent = MessageContent = null;
        (currentPanel, IsOpen) = (0, false);
        ShowTabs();
        ShowBackground(false);
        // Comes last, so whoever is told finds the panel closed and holding nothing.
        Stack.InvokeScreenStatusUpdate(false, Object.Name);
    }

    public void SyncCompleted() => DeActivatePanel();

    /// <summary>
    /// Only hides the window. It stays held, and currentPanel stays set, until DeActivatePanel
    /// runs.
    /// </summary>
    public void DisableSettingsContent()
    {
        IsOpen = false;
        ShowTabs();
        if (SettingContent != null) SettingContent.SetActive(false);
    }

    /// <summary>Its own close button, or a way to another window, has closed the held screen.</summary>
    private void OnScreenStatus(bool isOpened, string screen)
    {
        // While the panel itself closes, IsOpen is already false, so its own removals start no
        // second close.
        if (isOpened || !IsOpen || Stack.ChangingScreen is not { } gone) return;
        if (gone == SettingContent || gone == MapContent || gone == MessageContent) onClosePresses(false);
    }

    private void OnBackKey()
    {
        // Passing the open tab's own name makes managePanel close it.
        if (InputController.canInput && IsOpen && currentPanel > 0 && isSidePenalScreen(Stack.PeekScreenName())) SetPanelActive(Tabs[currentPanel]);
    }

    // ---- Ways out ----

    public void onExitEpisode()
    {
        if (!InputController.canInput) return;
        Close_Restart();
        CallLater(nameof(ExitEpisode), 0.5f);
    }

    public void ExitEpisode()
    {
        InputController.instance.DisableInputForDelay(0.5f);
        // Keeps onClosePresses from starting another close while the stack goes back.
        isClosePressCalled = true;
        Stack.OnBackButtonPressed(true);
    }

    public void OnHomeButtonPressed()
    {
        Close_Restart();
        isClosePressCalled = true;
        Stack.OnBackButtonPressed(true);
    }

    /// <summary>
    /// Setting the flag now blocks onClosePresses during the 0.2 seconds before MapChange, which
    /// closes through Close_Restart and ignores the flag.
    /// </summary>
    public void onChangeMap(int EpisodeId)
    {
        (MapNumber, isClosePressCalled) = (EpisodeId, true);
        CallLater(nameof(MapChange), 0.2f);
    }

    public void MapChange()
    {
        if (EpisodeScreen.instance != null) EpisodeScreen.instance.UpdateMapPosition(MapNumber);
        Close_Restart();
    }

    // ---- Looks ----

    public void UpdateBadge(int Number)
    {
        if (FBBadge == null) return;
        FBBadge.SetActive(Number != 0);
        if (Number != 0) FBBadge.Require("txt-badge").Require<TextView>().Text = Number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Without friends there is no inbox.</summary>
    public void OnInitCompleted(bool status)
    {
        // The bar is 3 * 87 + 6 = 267 high with an inbox and 2 * 87 + 6 = 180 without. The status
        // passed in plays no part, so OnEnable can call this directly.
        const float tab = 87, rim = 6;
        var hasInbox = Constants.isFacebookAvaiable && !Constants.isFamilyApp;
        if (InboxButton != null) InboxButton.Object.SetActive(hasInbox);
        if (Object.Find("btn-panel") is { Rect: { } bar }) bar.SetSize(bar.Size with { Y = (hasInbox ? 3 : 2) * tab + rim });
    }

    private void ShowBackground(bool shown)
    {
        if (go_Background != null) go_Background.SetActive(shown);
    }
}
