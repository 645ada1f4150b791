using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hides the map's button that connects with friends where it is not needed. No template has that button today.
/// </summary>
public partial class MapScreen
{
    private const float ConnectDelay = 0.2f;

    /// <summary>Where the other two buttons stand without this one, from the right edge.</summary>
    private const float SettingsButtonX = -10,
        CoinButtonX = -150;

    public SceneObject? FacebookConnectButton,
        SettingsButton,
        CoinButton;

    public void OnInitCompleted(bool status) => CallLater(nameof(UpdateConnectButton), ConnectDelay);

    public void OnLoginCompleted(bool status) => CallLater(nameof(UpdateConnectButton), ConnectDelay);

    public void UpdateConnectButton()
    {
        if (!Constants.IsFacebookAvailable || (UserProfile.Instance != null && Internet.IsReachable))
            HideConnectButton();
    }

    /// <summary>The buttons for settings and coins move into the free place.</summary>
    public void HideConnectButton()
    {
        if (IsEvent || FacebookConnectButton == null)
            return;
        FacebookConnectButton.SetActive(false);
        if (SettingsButton != null)
            SettingsButton.AnchoredPosition = new Vector2(SettingsButtonX, 0);
        if (CoinButton != null)
            CoinButton.AnchoredPosition = new Vector2(CoinButtonX, 0);
    }
}
