using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A button of the map that connects with friends. It is hidden where there is no network of friends, and as soon as
/// the game has a connection. No template has it today.
/// </summary>
public sealed class MapConnectButton : Component
{
    private const float OpenDelay = 0.4f,
        AnswerDelay = 0.2f;

    /// <summary>Where the other two buttons stand without this one, from the right edge.</summary>
    private const float SettingsButtonX = -10,
        CoinButtonX = -150;

    public SceneObject? ConnectButton,
        SettingsButton,
        CoinButton;

    /// <summary>The game has been in the background since <see cref="OnPause"/> was called last.</summary>
    private bool wasPaused;

    protected override void OnEnable()
    {
        FacebookManager.OnInitCompleted += OnAnswer;
        FacebookManager.OnLoginCompleted += OnAnswer;
        FacebookManager.OnLogoutCompleted += OnAnswer;
        HideIfNotNeeded();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnInitCompleted -= OnAnswer;
        FacebookManager.OnLoginCompleted -= OnAnswer;
        FacebookManager.OnLogoutCompleted -= OnAnswer;
    }

    private void OnAnswer(bool status) => CallLater(nameof(HideIfNotNeeded), AnswerDelay);

    protected override void OnPause(bool paused)
    {
        if (!paused && wasPaused)
            HideIfNotNeeded();
        wasPaused = paused;
    }

    public void HideIfNotNeeded()
    {
        var isPlayerOnline = UserProfile.Instance != null && Internet.IsReachable;
        if (!FacebookManager.IsAvailable || isPlayerOnline)
            Hide();
    }

    /// <summary>The buttons for settings and coins move into the free place.</summary>
    public void Hide()
    {
        if (UserProfile.PlayedEventName.Length > 0 || ConnectButton == null)
            return;
        ConnectButton.SetActive(false);
        if (SettingsButton != null)
            SettingsButton.AnchoredPosition = new Vector2(SettingsButtonX, 0);
        if (CoinButton != null)
            CoinButton.AnchoredPosition = new Vector2(CoinButtonX, 0);
    }

    public void OnConnectButtonPressed() => this.TapOnMap(button: null, nameof(OpenLogin), OpenDelay);

    public void OpenLogin()
    {
        if (!Internet.IsReachable || !FacebookManager.Instance.IsLoggedIn())
            MapTaps.OpenWindow("Facebook-Connection");
    }
}
