namespace Pelloria.Game;

/// <summary>
/// Subscribes the screen to what others tell: music, offers and events only while it is shown, windows and friends for
/// good.
/// </summary>
public partial class MapScreen
{
    private bool isListening;

    private void Listen(bool listens)
    {
        if (isListening == listens)
            return;
        isListening = listens;
        if (listens)
            AudioManager.OnMusicChanged += OnMusicChanged;
        else
            AudioManager.OnMusicChanged -= OnMusicChanged;
        ListenToOffers(listens);
        ListenToSales(listens);
        ListenToLeagues(listens);
        ListenToGhosts(listens);
    }

    /// <summary>Until <see cref="OnDestroy"/>.</summary>
    private void Subscribe()
    {
        if (hasSubscribed)
            return;
        hasSubscribed = true;
        ScreenStack.OnScreenChanged += OnScreenChanged;
        FacebookManager.OnInitCompleted += OnInitCompleted;
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        FacebookManager.OnLogoutCompleted += OnLoginCompleted;
    }

    protected override void OnDestroy()
    {
        if (!hasSubscribed)
            return;
        ScreenStack.OnScreenChanged -= OnScreenChanged;
        FacebookManager.OnInitCompleted -= OnInitCompleted;
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        FacebookManager.OnLogoutCompleted -= OnLoginCompleted;
    }

    private static void OnMusicChanged(bool isOn)
    {
        var shell = GameUIController.Instance;
        if (isOn)
            shell.PlayMenuMusic();
        else if (shell.MenuMusic != null)
            shell.MenuMusic.Stop();
    }

    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (!IsEvent && IsOnTop)
            UpdatePlayButton();
    }

    public void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        InputController.Instance.EnableInput();
        if (!hasSucceeded && IsOnTop)
            Stack.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
    }
}
