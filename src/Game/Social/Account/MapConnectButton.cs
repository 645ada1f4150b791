using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A button of the map that offers the login to the friends' network to players who are offline. As soon as the game
/// has a connection it makes room for the buttons beside it. Editions whose map has no button for messages use it.
/// </summary>
public sealed class MapConnectButton : Component
{
    /// <summary>
    /// Seconds from a tap until the window opens, and from news of the network until the button follows.
    /// </summary>
    private const float OpenDelay = 0.4f,
        NewsDelay = 0.2f;

    /// <summary>Where the other two buttons stand without this one, from the right edge.</summary>
    private static readonly Vector2 SettingsPlace = new(-10, 0),
        CoinPlace = new(-150, 0);

    public SceneObject? ConnectButton,
        SettingsButton,
        CoinButton;

    protected override void OnEnable()
    {
        FacebookManager.OnInitCompleted += OnNews;
        FacebookManager.OnLoginCompleted += OnNews;
        FacebookManager.OnLogoutCompleted += OnNews;
        HideIfNeedless();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnInitCompleted -= OnNews;
        FacebookManager.OnLoginCompleted -= OnNews;
        FacebookManager.OnLogoutCompleted -= OnNews;
    }

    private void OnNews(bool isDone) => CallLater(nameof(HideIfNeedless), NewsDelay);

    protected override void OnPause(bool paused)
    {
        if (!paused)
            HideIfNeedless();
    }

    /// <summary>
    /// Hides the button from players who are online, and where the game has no friends' network. It does not come back
    /// before the map is made anew.
    /// </summary>
    private void HideIfNeedless()
    {
        var isOnline = UserProfile.Instance != null && Internet.IsReachable;
        var isForRoad = UserProfile.PlayedEventName.Length == 0;
        if (isForRoad && (isOnline || !FacebookManager.IsAvailable))
            Hide();
    }

    private void Hide()
    {
        ConnectButton!.SetActive(false);
        SettingsButton!.AnchoredPosition = SettingsPlace;
        CoinButton!.AnchoredPosition = CoinPlace;
    }

    public void OnConnectButtonPressed() => this.Tap(button: null, nameof(OpenLogin), OpenDelay);

    public void OpenLogin()
    {
        if (!FacebookManager.Instance.IsLoggedIn())
            MapTaps.OpenWindow(LoginGate.LoginWindow);
    }
}
