using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A panel with tabs at the right edge of the map. It holds the settings, the list of maps or the inbox while the road stays in
/// view. Of the screens that it holds one is open at a time.
/// </summary>
public sealed class RightSidePanel : Component
{
    private const float PressPause = 0.6f, CloseTime = 0.35f, Loading = 0.7f, HostedScale = 0.9f;
    private const string Opening = "0", Closing = "1", Leaving = "2";

    /// <summary>Tabs by their number, from 1.</summary>
    private static readonly string[] Tabs = ["", "settings", "map", "inbox"];

    /// <summary>The screens that it holds.</summary>
    public SceneObject? SettingContent, MapContent, MessageContent;

    public ImageView? SettingsButton, MapButton, InboxButton;

    /// <summary>Darkens the map beside it.</summary>
    public SceneObject? Shade;

    public SceneObject? InboxBadge;

    [Names(NameOf.Picture)]
    public string ActiveTabSprite = "", NormalTabSprite = "";

    private int mapNumber = 1;
    private bool isClosing, closesAtOnce;

    public int CurrentTab { get; private set; }

    private static ScreenStack Stack => ScreenStack.Instance;

    private static bool IsOpen
    {
        get => GameUIController.Instance.IsSidePanelOpen;
        set => GameUIController.Instance.NoteSidePanel(value);
    }

    public static int IndexOfTab(string tab) => Math.Max(Array.IndexOf(Tabs, tab), 0);

    public static string NameOfTab(int panel) => panel is 1 or 2 ? Tabs[panel] : "";

    public static bool IsSidePanelScreen(string screen) => screen is "SettingsScreen" or "MapProgress" || screen.Contains("Facebook", StringComparison.Ordinal);

    protected override void OnEnable()
    {
        Touches.BackPressed += OnBackKey;
        ScreenStack.OnScreenChanged += OnScreenChanged;
        FacebookManager.OnInitCompleted += OnInitCompleted;
        ShowShade(false);
        OnInitCompleted(true);
    }

    protected override void OnDisable()
    {
        Touches.BackPressed -= OnBackKey;
        ScreenStack.OnScreenChanged -= OnScreenChanged;
        FacebookManager.OnInitCompleted -= OnInitCompleted;
        if (CurrentTab > 0) DeactivatePanel();
        ShowShade(false);
    }

    // ---- Tabs ----

    public void OnTabPressed(string tab)
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        ToggleTab(tab);
    }

    /// <summary>Opens a tab, closes the open one, or changes from one to the other without a movement.</summary>
    public void ToggleTab(string tab)
    {
        var panel = IndexOfTab(tab);
        if (!IsOpen)
        {
            OpenTab(panel);
            return;
        }

        var changes = panel > 0 && panel != CurrentTab;
        if (changes)
        {
            DeactivatePanel();
            InputController.Instance.EnableInput();
            OpenTab(panel);
        }
        else SlideOut(Closing);
    }

    private void OpenTab(int panel)
    {
        CancelCalls(nameof(DeactivatePanel));
        if (CurrentTab > 0) DeactivatePanel();
        (IsOpen, CurrentTab, isClosing) = (true, panel, false);
        ShowTabs();
        var screen = Stack.OpenScreen(ScreenOf(panel), requiresLoading: false, Loading);
        if (screen != null) Host(screen, panel);
        ShowShade(true);
        Tween.RestartAll(Object, Opening);
    }

    private static string ScreenOf(int panel) => panel switch
    {
        1 => "SettingsScreen",
        2 => "MapProgress",
        _ when !Internet.IsReachable => "Facebook-Connection",
        _ => FacebookManager.Instance.IsLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message",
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
        screen.PlaceAsWindow();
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
            tab.Sprite = IsOpen && number == CurrentTab ? ActiveTabSprite : NormalTabSprite;
            tab.Object.ShowPart("img-arrow", IsOpen && number == CurrentTab);
        }
    }

    // ---- Closing ----

    /// <param name="isLoginCalled">Other screens have opened above the one that it holds.</param>
    public void ClosePanel(bool isLoginCalled)
    {
        if (isClosing) return;
        isClosing = true;
        InputController.Instance.DisableInputFor(1);
        if (closesAtOnce && !isLoginCalled) DeactivatePanel();
        else SlideOut(Closing);
        closesAtOnce = false;
    }

    public void CloseAtOnce()
    {
        Tween.RestartAll(Object, Leaving);
        DeactivatePanel();
    }

    private void SlideOut(string movement)
    {
        IsOpen = false;
        ShowTabs();
        ShowShade(false);
        Tween.RestartAll(Object, movement);
        CallLater(nameof(DeactivatePanel), CloseTime);
    }

    /// <summary>Takes exactly the screens that it holds, wherever they are on the stack.</summary>
    public void DeactivatePanel()
    {
        CancelCalls(nameof(DeactivatePanel));
        foreach (var hosted in new[] { SettingContent, MapContent, MessageContent })
        {
            if (hosted == null) continue;
            Stack.Forget(hosted);
            Destroy(hosted);
        }

        SettingContent = MapContent = MessageContent = null;
        (CurrentTab, IsOpen) = (0, false);
        ShowTabs();
        ShowShade(false);
        Stack.NotifyScreenChanged(false, Object.Name);
    }

    public void OnSyncCompleted() => DeactivatePanel();

    public void DisableSettingsContent()
    {
        IsOpen = false;
        ShowTabs();
        if (SettingContent != null) SettingContent.SetActive(false);
    }

    /// <summary>Its own close button, or a way to another window, has closed the held screen.</summary>
    private void OnScreenChanged(bool isOpened, string screen)
    {
        if (isOpened || !IsOpen || Stack.ChangingScreen is not { } gone) return;
        if (gone == SettingContent || gone == MapContent || gone == MessageContent) ClosePanel(false);
    }

    private void OnBackKey()
    {
        if (InputController.IsInputEnabled && IsOpen && CurrentTab > 0 && IsSidePanelScreen(Stack.PeekScreenName())) OnTabPressed(Tabs[CurrentTab]);
    }

    // ---- Ways out ----

    public void OnExitEpisode()
    {
        if (!InputController.IsInputEnabled) return;
        CloseAtOnce();
        CallLater(nameof(ExitEpisode), 0.5f);
    }

    public void ExitEpisode()
    {
        InputController.Instance.DisableInputFor(0.5f);
        isClosing = true;
        Stack.OnBackButtonPressed(true);
    }

    public void OnHomeButtonPressed()
    {
        CloseAtOnce();
        isClosing = true;
        Stack.OnBackButtonPressed(true);
    }

    public void OnChangeMap(int episode)
    {
        (mapNumber, isClosing) = (episode, true);
        CallLater(nameof(ChangeMap), 0.2f);
    }

    public void ChangeMap()
    {
        if (MapScreen.Instance != null) MapScreen.Instance.GoToEpisode(mapNumber);
        CloseAtOnce();
    }

    // ---- Looks ----

    public void UpdateBadge(int count)
    {
        if (InboxBadge == null) return;
        InboxBadge.SetActive(count != 0);
        if (count != 0) InboxBadge.Require("txt-badge").Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Without friends there is no inbox.</summary>
    public void OnInitCompleted(bool status)
    {
        const float tab = 87, rim = 6;
        var hasInbox = Constants.IsFacebookAvailable && !Constants.IsFamilyApp;
        if (InboxButton != null) InboxButton.Object.SetActive(hasInbox);
        if (Object.Find("btn-panel") is { Rect: { } bar }) bar.SetSize(bar.Size with { Y = (hasInbox ? 3 : 2) * tab + rim });
    }

    private void ShowShade(bool shown)
    {
        if (Shade != null) Shade.SetActive(shown);
    }
}
