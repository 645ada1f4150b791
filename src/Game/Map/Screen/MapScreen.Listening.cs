namespace Pelloria.Game;

/// <summary>
/// Lets the screen hear of changes: those of music, offers and events only while it is shown, and those of windows and
/// friends from the first map to the end of the game.
/// </summary>
public partial class MapScreen
{
    private bool isListening;

    private void ListenWhileShown(bool listens)
    {
        if (isListening == listens)
            return;
        isListening = listens;
        if (listens)
            AudioManager.OnMusicChanged += OnMusicChanged;
        else
            AudioManager.OnMusicChanged -= OnMusicChanged;
        ListenToOffers(listens);
        ListenToLeagues(listens);
        ListenToGhosts(listens);
    }

    /// <summary><see cref="ListenForGood"/> has been called; only <see cref="OnDestroy"/> ends that.</summary>
    private bool listensForGood;

    private void ListenForGood()
    {
        if (listensForGood)
            return;
        listensForGood = true;
        ScreenStack.OnScreenChanged += OnScreenChanged;
        FacebookManager.OnInitCompleted += OnInitCompleted;
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        FacebookManager.OnLogoutCompleted += OnLoginCompleted;
    }

    protected override void OnDestroy()
    {
        if (!listensForGood)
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
