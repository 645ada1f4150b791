using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Here a player asks for the erasure of their data. Once they have, the window tells the day, and offers to take the
/// wish back.
/// </summary>
public sealed class ErasureRequestWindow : ConsentWindow, IWindow
{
    private const string AddressColour = "#0731D7FF";

    /// <summary>The template's text that can name the makers' address.</summary>
    private const string AddressText = "txt_desc-2";

    /// <summary>Seconds without input on the map, until the reminder has opened.</summary>
    private const float ReminderPause = 1.5f;

    /// <summary>Shown before the player has asked, and after that.</summary>
    public SceneObject? QuestionContent,
        PendingContent;

    public TextView? DeadlineText;

    /// <summary>The player has asked, and has not taken the wish back here: the map reminds them of it.</summary>
    private bool needsReminder;

    protected override void OnStart() => Show();

    private void Show()
    {
        var hasAsked = ErasureRequest.IsPending;
        needsReminder = hasAsked;
        ShowAddress();
        if (QuestionContent != null)
            QuestionContent.SetActive(!hasAsked);
        if (PendingContent != null)
            PendingContent.SetActive(hasAsked);
        if (DeadlineText != null)
            DeadlineText.Text = ErasureDeadline.Describe(ErasureRequest.Deadline);
    }

    /// <summary>Players may also write to the makers, if the build names an address.</summary>
    private void ShowAddress()
    {
        var address = BuildSettings.Instance.GetText("LegalEmail", "");
        if (address.Length == 0 || QuestionContent == null)
            return;
        QuestionContent.Require(AddressText).Require<TextView>().Text =
            $"{LocaleExtensions.GetText("txtGDPR_RequestSummaryDesc")} <b><color={AddressColour}>{address}</color></b>";
    }

    public void OnErasureDataRequestButtonPressed() => Press(nameof(RequestErasure), QuickDelay);

    public void OnWithdrawButtonPressed() => Press(nameof(Withdraw), QuickDelay);

    public void RequestErasure() =>
        ErasureRequestSender.Instance.RequestErasure(_ =>
        {
            if (this == null)
                return;
            // If the request has failed, the question stays.
            Show();
            // The button that takes the wish back now stands where the player has just pressed: a double-click must not
            // press it.
            InputController.Instance.IgnoreStrayTaps();
        });

    public void Withdraw() =>
        ErasureRequestSender.Instance.Withdraw(isDone =>
        {
            if (this == null || !isDone)
                return;
            needsReminder = false;
            OnClose();
        });

    void IWindow.OnClosed()
    {
        if (needsReminder)
            GoBackToReminder();
    }

    /// <summary>Leads to the map, where the reminder opens. In a level it opens later, when the map is shown.</summary>
    private static void GoBackToReminder()
    {
        if (SettingsScreen.Instance != null)
            ScreenStack.Instance.Close(SettingsScreen.Instance.Object);
        if (MapScreen.Instance == null || !MapScreen.Instance.Object.ActiveInTree)
            return;
        InputController.Instance.DisableInputFor(ReminderPause);
        MapScreen.Instance.Object.Require<ErasureOnMap>().RemindSoon();
    }
}
