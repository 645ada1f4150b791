/*
 * Hides the connect button a moment after initialisation or a login is reported, whatever its
 * status, and lets two other buttons close the gap.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The button that connects with friends.</summary>
public partial class EpisodeScreen
{
    private const float ConnectDelay = 0.2f;

    public SceneObject? btnFacebookConnect, BtnSettings, BtnCoin;

    public void OnInitCompleted(bool status) => CallLater(nameof(HandleConnectBtn), ConnectDelay);

    public void OnLoginCompleted(bool status) => CallLater(nameof(HandleConnectBtn), ConnectDelay);

    public void HandleConnectBtn()
    {
        // With isFacebookAvaiable true, the button stays while the profile is missing or the
        // internet unreachable; with it false, it goes regardless.
        if (!Constants.isFacebookAvaiable || (UserProfile.instance != null && Internet.IsReachable)) FacebookBtnUIUpdate();
    }

    /// <summary>Settings and coins move into its place.</summary>
    public void FacebookBtnUIUpdate()
    {
        // Without a connect button there is no gap, so the others keep their places.
        if (IsEvent || btnFacebookConnect == null) return;
        btnFacebookConnect.SetActive(false);
        if (BtnSettings != null) BtnSettings.AnchoredPosition = new Vector2(-10, 0);
        if (BtnCoin != null) BtnCoin.AnchoredPosition = new Vector2(-150, 0);
    }
}
