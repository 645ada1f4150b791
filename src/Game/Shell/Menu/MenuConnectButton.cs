using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the main menu's button to connect with friends while there is a use for it, and puts all buttons where they
/// stand well with or without it.
/// </summary>
public sealed class MenuConnectButton : Component
{
    /// <summary>The part of the template with the buttons.</summary>
    private const string Buttons = "MainMenu-Content";

    /// <summary>How far the buttons lie below the upper edge of the window.</summary>
    private const float WideDepth = 630,
        UprightDepth = 750;

    /// <summary>How much lower the other buttons stand without the one to connect.</summary>
    private const float ConnectHeight = 50;

    /// <summary>Without internet the buttons stand further to the right.</summary>
    private const float WideOfflineShift = 50,
        UprightOfflineShift = 20;

    private const float ActionDelay = 0.4f,
        UpdateDelay = 0.1f;

    public SceneObject? FacebookConnectButton;

    private bool wasPaused;

    protected override void OnEnable()
    {
        // The template has the place of the buttons in an upright window.
        if (OrientationDetector.IsLandscape)
            PlaceButtons(right: 0, down: 0);
    }

    protected override void OnDisable()
    {
        FacebookManager.OnInitCompleted -= OnAccountChanged;
        FacebookManager.OnLoginCompleted -= OnAccountChanged;
    }

    protected override void OnPause(bool paused)
    {
        if (wasPaused && !paused)
            UpdateConnectButton();
        wasPaused = paused;
    }

    /// <summary>
    /// From now on the button comes and goes with the player's account, until the menu closes. The menu calls this
    /// once.
    /// </summary>
    internal void FollowAccount()
    {
        FacebookManager.OnInitCompleted += OnAccountChanged;
        FacebookManager.OnLoginCompleted += OnAccountChanged;
        CallLater(nameof(UpdateConnectButton), UpdateDelay);
    }

    private void OnAccountChanged(bool status) => CallLater(nameof(UpdateConnectButton), 0);

    public void UpdateConnectButton()
    {
        if (!FacebookManager.IsAvailable)
        {
            ShowConnect(false);
            return;
        }

        Object.ShowPart(Buttons + "/btn-play", isShown: true);
        if (Internet.IsReachable)
            ShowOnline(FacebookManager.Instance.IsLoggedIn());
        else
            ShowOffline();
    }

    private void ShowOnline(bool isConnected)
    {
        ShowConnect(!isConnected);
        PlaceButtons(right: 0, down: isConnected ? ConnectHeight : 0);
    }

    /// <summary>The button to connect stays shown or hidden, as it was.</summary>
    private void ShowOffline() =>
        PlaceButtons(right: OrientationDetector.IsLandscape ? WideOfflineShift : UprightOfflineShift, down: 0);

    private void PlaceButtons(float right, float down)
    {
        var depth = OrientationDetector.IsLandscape ? WideDepth : UprightDepth;
        if (Object.Find(Buttons) is { } buttons)
            buttons.AnchoredPosition = new Vector2(right, -(depth + down));
    }

    private void ShowConnect(bool shown) => FacebookConnectButton.SetShown(shown);

    // ---- Connecting ----

    public void OnConnectButtonPressed(Button clickedButton) => this.Tap(clickedButton, nameof(Connect), ActionDelay);

    public void Connect()
    {
        if (!Internet.IsReachable || !FacebookManager.Instance.IsLoggedIn())
            LoginGate.OpenLogin();
    }
}
