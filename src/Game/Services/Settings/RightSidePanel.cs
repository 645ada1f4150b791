using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A panel with three tabs at the right edge of a wide map. Each slides in a screen beside the road: the settings, the
/// list of maps, or the inbox. Today only the developer panel shows it.
/// </summary>
public sealed class RightSidePanel : Component
{
    private const float PressPause = 0.6f,
        CloseTime = 0.35f,
        LoadingTime = 0.7f,
        HeldScale = 0.9f;

    /// <summary>Ids of the template's movements: in, out, and out at once.</summary>
    private const string SlidingIn = "0",
        SlidingOut = "1",
        OutAtOnce = "2";

    private const int NoTab = 0,
        SettingsTab = 1,
        MapTab = 2,
        InboxTab = 3;

    /// <summary>What the buttons of the template call the tabs, by their numbers.</summary>
    private static readonly string[] TabNames = ["", "settings", "map", "inbox"];

    public ImageView? SettingsButton,
        MapButton,
        InboxButton;

    /// <summary>Darkens the map beside an open panel.</summary>
    public SceneObject? Shade;

    /// <summary>How many messages wait.</summary>
    public SceneObject? InboxBadge;

    [Names(NameOf.Picture)]
    public string ActiveTabSprite = "",
        NormalTabSprite = "";

    /// <summary>The screen in the panel. It is on the stack of screens like any other.</summary>
    private SceneObject? heldScreen;

    /// <summary>
    /// The panel is on its way out, or the map is being left: the held screen closes with it, and need not close the
    /// panel again.
    /// </summary>
    private bool isClosing;

    private int nextEpisode = 1;

    /// <summary>1 to 3; 0 without one. It keeps its number while the panel slides out.</summary>
    public int CurrentTab { get; private set; }

    private static ScreenStack Stack => ScreenStack.Instance;

    private static bool IsOpen
    {
        get => GameUIController.Instance.IsSidePanelOpen;
        set => GameUIController.Instance.NoteSidePanel(value);
    }

    /// <summary>0 for an unknown name.</summary>
    public static int IndexOfTab(string tab) => Math.Max(Array.IndexOf(TabNames, tab), NoTab);

    public static string NameOfTab(int tab) => tab is SettingsTab or MapTab ? TabNames[tab] : "";

    /// <summary>Whether the back key closes the panel while this screen is on top.</summary>
    public static bool IsSidePanelScreen(string screen) =>
        screen is "SettingsScreen" or "MapProgress" || screen.Contains("Facebook", StringComparison.Ordinal);

    protected override void OnEnable()
    {
        Touches.BackPressed += OnBackKey;
        ScreenStack.OnScreenChanged += OnScreenChanged;
        FacebookManager.OnInitCompleted += OnInitCompleted;
        ShowShade(false);
        ShowInboxTab();
    }

    protected override void OnDisable()
    {
        Touches.BackPressed -= OnBackKey;
        ScreenStack.OnScreenChanged -= OnScreenChanged;
        FacebookManager.OnInitCompleted -= OnInitCompleted;
        if (CurrentTab != NoTab)
            DeactivatePanel();
        ShowShade(false);
    }

    // ---- Opening ----

    public void OnTabPressed(string tab)
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.PlayTapSound();
        ToggleTab(tab);
    }

    /// <summary>Opens a tab, or closes it if it is the open one.</summary>
    public void ToggleTab(string name)
    {
        var tab = IndexOfTab(name);
        if (!IsOpen)
        {
            OpenTab(tab);
            return;
        }

        var isOtherTab = tab != NoTab && tab != CurrentTab;
        if (!isOtherTab)
        {
            SlideOut();
            return;
        }

        DeactivatePanel();
        InputController.Instance.EnableInput();
        OpenTab(tab);
    }

    private void OpenTab(int tab)
    {
        CancelCalls(nameof(DeactivatePanel));
        if (CurrentTab != NoTab)
            DeactivatePanel();
        IsOpen = true;
        CurrentTab = tab;
        isClosing = false;
        ShowTabs();
        var screen = Stack.OpenScreen(ScreenOf(tab), requiresLoading: false, LoadingTime);
        if (screen != null)
            PlaceInPanel(screen);
        ShowShade(true);
        Tween.RestartAll(Object, SlidingIn);
    }

    private static string ScreenOf(int tab) =>
        tab switch
        {
            SettingsTab => "SettingsScreen",
            MapTab => "MapProgress",
            _ when !Internet.IsReachable => "Facebook-Connection",
            _ => FacebookManager.Instance.IsLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message",
        };

    /// <summary>Places a screen in the panel, in its upright form although the game's window is wide.</summary>
    private void PlaceInPanel(SceneObject screen)
    {
        heldScreen = screen;
        screen.GetOrAdd<WindowRules>().BackKey = WindowRules.BackKeyUse.NothingInSidePanel;
        screen.ShowPart("Shade", false);
        screen.SetParent(Object.Require("hosted"), false);
        screen.PlaceAsWindow();
        screen.LocalScale = new System.Numerics.Vector3(HeldScale, HeldScale, 1);
        foreach (var frame in screen.GetAllBelow<WindowFrame>())
        {
            frame.Enabled = false;
            frame.OnOrientationChanged(OrientationDetector.Portrait);
        }
    }

    // ---- Closing ----

    public void ClosePanel()
    {
        if (isClosing)
            return;
        isClosing = true;
        InputController.Instance.DisableInputFor(1);
        SlideOut();
    }

    public void CloseAtOnce()
    {
        Tween.RestartAll(Object, OutAtOnce);
        DeactivatePanel();
    }

    private void SlideOut()
    {
        IsOpen = false;
        ShowTabs();
        ShowShade(false);
        Tween.RestartAll(Object, SlidingOut);
        CallLater(nameof(DeactivatePanel), CloseTime);
    }

    /// <summary>Removes the held screen, wherever it is on the stack, and tells that the panel has closed.</summary>
    public void DeactivatePanel()
    {
        CancelCalls(nameof(DeactivatePanel));
        if (heldScreen != null)
        {
            Stack.TakeOffStack(heldScreen);
            Destroy(heldScreen);
        }

        heldScreen = null;
        CurrentTab = NoTab;
        IsOpen = false;
        ShowTabs();
        ShowShade(false);
        Stack.NotifyScreenChanged(false, Object.Name);
    }

    public void OnSyncCompleted() => DeactivatePanel();

    public void DisableSettingsContent()
    {
        IsOpen = false;
        ShowTabs();
        if (CurrentTab == SettingsTab && heldScreen != null)
            heldScreen.SetActive(false);
    }

    /// <summary>
    /// Closes the panel when the held screen has closed, by its own button or on the way to another window.
    /// </summary>
    private void OnScreenChanged(bool isOpened, string screen)
    {
        var hasHeldClosed = !isOpened && heldScreen != null && Stack.ChangingScreen == heldScreen;
        if (hasHeldClosed && IsOpen)
            ClosePanel();
    }

    private void OnBackKey()
    {
        if (!InputController.IsInputEnabled || !IsOpen || CurrentTab == NoTab)
            return;
        // A tap on the open tab closes it.
        if (IsSidePanelScreen(Stack.PeekScreenName()))
            OnTabPressed(TabNames[CurrentTab]);
    }

    // ---- Leaving the map ----

    public void OnExitEpisode()
    {
        if (!InputController.IsInputEnabled)
            return;
        CloseAtOnce();
        CallLater(nameof(ExitEpisode), 0.5f);
    }

    public void ExitEpisode()
    {
        InputController.Instance.DisableInputFor(0.5f);
        isClosing = true;
        Stack.GoBack();
    }

    public void OnHomeButtonPressed()
    {
        CloseAtOnce();
        isClosing = true;
        Stack.GoBack();
    }

    /// <summary>The player has chosen a map in the list: the road goes there, and the panel closes.</summary>
    public void OnChangeMap(int episode)
    {
        nextEpisode = episode;
        isClosing = true;
        CallLater(nameof(ChangeMap), 0.2f);
    }

    public void ChangeMap()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.GoToEpisode(nextEpisode);
        CloseAtOnce();
    }

    // ---- Looks ----

    private void ShowTabs()
    {
        ShowTab(SettingsButton, SettingsTab);
        ShowTab(MapButton, MapTab);
        ShowTab(InboxButton, InboxTab);
    }

    private void ShowTab(ImageView? button, int tab)
    {
        if (button == null)
            return;
        var isActive = IsOpen && tab == CurrentTab;
        button.Sprite = isActive ? ActiveTabSprite : NormalTabSprite;
        button.Object.ShowPart("img-arrow", isActive);
    }

    public void UpdateBadge(int count)
    {
        if (InboxBadge == null)
            return;
        InboxBadge.SetActive(count != 0);
        if (count != 0)
            InboxBadge.Require("txt-badge").Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
    }

    public void OnInitCompleted(bool status) => ShowInboxTab();

    /// <summary>Only players who can have friends have an inbox; for others the bar of tabs is shorter.</summary>
    private void ShowInboxTab()
    {
        const float tabHeight = 87,
            rim = 6;
        var hasInbox = Constants.IsFacebookAvailable && !Constants.IsFamilyApp;
        if (InboxButton != null)
            InboxButton.Object.SetActive(hasInbox);
        if (Object.Find("btn-panel") is { Rect: { } bar })
            bar.SetSize(bar.Size with { Y = (hasInbox ? 3 : 2) * tabHeight + rim });
    }

    private void ShowShade(bool shown)
    {
        if (Shade != null)
            Shade.SetActive(shown);
    }
}
