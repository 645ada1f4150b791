using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks for the erasure of the player's data; then tells the day, and takes the wish back.</summary>
public sealed class ErasureDataRequest : ConsentWindow, IWindow
{
    public SceneObject? Content_1, Content_2;
    public TextView? txtSetDate;

    /// <summary>The wish was taken back here.</summary>
    public bool isCancleReq;

    protected override void OnStart() => Show();

    /// <summary>Whoever has asked lands on the map, where the reminder waits. In a level it comes once the map is shown.</summary>
    void IWindow.OnClosed()
    {
        if (isCancleReq || Content_2 is not { ActiveSelf: true }) return;
        if (SettingsScreen.Instance != null) StackManager.instance.Close(SettingsScreen.Instance.Object);
        if (EpisodeScreen.instance == null || !EpisodeScreen.instance.Object.ActiveInTree) return;
        InputController.instance.DisableInputForDelay(1.5f);
        EpisodeScreen.instance.OpenErasureNoticeScreen();
    }

    public void OnErasureDataRequestButtonPressed() => Press(nameof(Ask), 0.3f);

    public void OnCancleErasureReqButtonPressed() => Press(nameof(Withdraw), 0.3f);

    public void Ask() => ErasureRequest.Instance.Ask(_ =>
    {
        if (this == null) return;
        Show();
        // The button that takes it back comes to stand where the player has just asked for it.
        InputController.instance.IgnoreStrayTaps();
    });

    public void Withdraw() => ErasureRequest.Instance.Withdraw(isDone =>
    {
        if (this == null || !isDone) return;
        isCancleReq = true;
        CloseButton();
    });

    private void Show()
    {
        const string colour = "#0731D7FF";
        var address = KeyManager.Instance.GetFieldValue_string("LegalEmail", "");
        if (address.Length > 0 && Content_1 != null)
            Content_1.Require("txt_desc-2").Require<TextView>().Text = $"{LocalizationExtention.GetTextFromID("txtGDPR_RequestSummaryDesc")} <b><color={colour}>{address}</color></b>";
        if (Content_1 != null) Content_1.SetActive(!ErasureRequest.IsPending);
        if (Content_2 != null) Content_2.SetActive(ErasureRequest.IsPending);
        if (txtSetDate != null) txtSetDate.Text = $"{LocalizationExtention.GetTextFromID("txtGDPR_EraseOnDate")} {ErasureRequest.ShownDeadline}";
    }
}

/// <summary>Reminds at every start that the player's data will be erased. Taking the wish back closes it, or somebody else who logs in.</summary>
public sealed class ErasureNotice : ConsentWindow
{
    public TextView? txtSetDate;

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

        if (txtSetDate != null) txtSetDate.Text = $"{LocalizationExtention.GetTextFromID("txtGDPR_EraseOnDate")} {ErasureRequest.ShownDeadline}";
    }

    public void OnCancleErasureButtonPressed() => Press(nameof(CancleErasure), 0.3f);

    public void OnSomebodyElsePressed() => Press(nameof(OpenSettings), 0.3f);

    public void OpenSettings() => StackManager.instance.SpawnUIScreen("SettingsScreen");

    public void CancleErasure() => ErasureRequest.Instance.Withdraw(_ => { });
}

/// <summary>Would tell that another device of the player has asked for the erasure. <see cref="ErasureRequest.Follow"/> does, by the window above.</summary>
public sealed class GDPR_DeleteNotice : ConsentWindow
{
    public TextView? txtSetDate;

    protected override void OnStart()
    {
        if (txtSetDate != null) txtSetDate.Text = $"{LocalizationExtention.GetTextFromID("txtGDPR_EraseOnDate")} {ErasureRequest.ShownCloudDeadline}";
    }

    public void OnNoButtonPressed() => Press(nameof(NoButton));

    public void NoButton() => CloseButton();
}
