/*
 * Attaches the screen's handlers while it is enabled and detaches them after, except those for
 * Facebook and the screen stack, which EnableCoroutine adds once and OnDestroy removes.
 */
namespace Pelloria.Game;

/// <summary>What the screen hears of while it is shown.</summary>
public partial class EpisodeScreen
{
    private bool isListening;

    private void Listen(bool listens)
    {
        // Removed ahead of the check because CallOnEnable adds it without setting isListening.
        if (!listens) GDPRController.onGDPRCompleted -= onGDPRCompletedEvent;
        // A repeated call with the same value must change nothing, or handlers would be attached
        // twice.
        if (isListening == listens) return;
        isListening = listens;
        if (listens) AudioManager.OnMusicStatusChangedEvent += OnMusicChanged;
        else AudioManager.OnMusicStatusChangedEvent -= OnMusicChanged;
        ListenToOffers(listens);
        ListenToSales(listens);
        ListenToLeagues(listens);
        ListenToGhosts(listens);
    }

    protected override void OnDestroy()
    {
        if (!isEventReg) return;
        StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdated;
        FacebookManager.OnInitCompleted -= OnInitCompleted;
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        // Logout was attached with the login handler, so the same one is removed here.
        FacebookManager.OnLogoutCompleted -= OnLoginCompleted;
    }

    private static void OnMusicChanged(bool isOn)
    {
        var shell = GameUIController.instance;
        if (isOn) shell.EnableBGSoundForUI();
        else if (shell.UIBGSound != null) shell.UIBGSound.Stop();
    }

    public void OnScreenStatusUpdated(bool isSpawned, string screenName)
    {
        if (!IsEvent && IsOnTop) SetTitleText();
    }

    public void OnPurchaseCompletedEvent(string ProductId, bool didSucceded)
    {
        InputController.instance.EnableInput();
        if (!didSucceded && IsOnTop) Stack.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
    }
}
