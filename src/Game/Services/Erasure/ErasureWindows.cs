using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks for the erasure of the player's data; then tells the day, and takes the wish back.</summary>
public sealed class ErasureRequestWindow : ConsentWindow, IWindow
{
    public SceneObject? QuestionContent, PendingContent;
    public TextView? DeadlineText;

    /// <summary>The wish was taken back here.</summary>
    private bool isWithdrawn;

    protected override void OnStart() => Show();

    /// <summary>Whoever has asked lands on the map, where the reminder waits. In a level it comes once the map is shown.</summary>
    void IWindow.OnClosed()
    {
        if (isWithdrawn || PendingContent is not { ActiveSelf: true }) return;
        if (SettingsScreen.Instance != null) ScreenStack.Instance.Close(SettingsScreen.Instance.Object);
        if (MapScreen.Instance == null || !MapScreen.Instance.Object.ActiveInTree) return;
        InputController.Instance.DisableInputFor(1.5f);
        MapScreen.Instance.OpenErasureNoticeScreen();
    }

    public void OnErasureDataRequestButtonPressed() => Press(nameof(Ask), 0.3f);

    public void OnWithdrawButtonPressed() => Press(nameof(Withdraw), 0.3f);

    public void Ask() => ErasureRequest.Instance.Ask(_ =>
    {
        if (this == null) return;
        Show();
        // The button that takes it back comes to stand where the player has just asked for it.
        InputController.Instance.IgnoreStrayTaps();
    });

    public void Withdraw() => ErasureRequest.Instance.Withdraw(isDone =>
    {
        if (this == null || !isDone) return;
        isWithdrawn = true;
        OnClose();
    });

    private void Show()
    {
        const string colour = "#0731D7FF";
        var address = KeyManager.Instance.GetText("LegalEmail", "");
        if (address.Length > 0 && QuestionContent != null)
            QuestionContent.Require("txt_desc-2").Require<TextView>().Text = $"{LocaleExtensions.GetText("txtGDPR_RequestSummaryDesc")} <b><color={colour}>{address}</color></b>";
        if (QuestionContent != null) QuestionContent.SetActive(!ErasureRequest.IsPending);
        if (PendingContent != null) PendingContent.SetActive(ErasureRequest.IsPending);
        if (DeadlineText != null) DeadlineText.Text = $"{LocaleExtensions.GetText("txtGDPR_EraseOnDate")} {ErasureRequest.ShownDeadline}";
    }
}

/// <summary>Reminds at every start that the player's data will be erased. Taking the wish back closes it, or somebody else who logs in.</summary>
public sealed class ErasureNotice : ConsentWindow
{
    public TextView? DeadlineText;

    public SceneObject? Window;

    /// <summary>The way to the logins.</summary>
    public SceneObject? SomebodyElse;

    protected override void OnStart()
    {
        const float button = 84;
        // A guest's progress would join whoever logs in.
        if (NextPlayers.IsGuest && SomebodyElse != null && Window != null)
        {
            SomebodyElse.SetActive(false);
            foreach (var part in (SceneObject[])[Window, Window.Require("frame")])
                if (part.Rect is { } rect) rect.SetSize(rect.Size with { Y = rect.Size.Y - button });
        }

        if (DeadlineText != null) DeadlineText.Text = $"{LocaleExtensions.GetText("txtGDPR_EraseOnDate")} {ErasureRequest.ShownDeadline}";
    }

    public void OnWithdrawButtonPressed() => Press(nameof(Withdraw), 0.3f);

    public void OnSomebodyElsePressed() => Press(nameof(OpenSettings), 0.3f);

    public void OpenSettings() => ScreenStack.Instance.OpenScreen("SettingsScreen");

    public void Withdraw() => ErasureRequest.Instance.Withdraw(_ => { });
}

/// <summary>Would tell that another device of the player has asked for the erasure. <see cref="ErasureRequest.Follow"/> does, by the window above.</summary>
public sealed class ErasureElsewhereNotice : ConsentWindow
{
    public TextView? DeadlineText;

    protected override void OnStart()
    {
        if (DeadlineText != null) DeadlineText.Text = $"{LocaleExtensions.GetText("txtGDPR_EraseOnDate")} {ErasureRequest.ShownCloudDeadline}";
    }

    public void OnNoButtonPressed() => Press(nameof(OnNo));

    public void OnNo() => OnClose();
}
