using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends the letter that confirms an address once more.</summary>
public sealed class MailResendVerificationScreen : MailAccountScreen
{
    public TextView? EmailText;

    /// <summary>Set by the window that opens this one.</summary>
    [Names(NameOf.Nothing)]
    public string EmailAddress = "";

    internal void SetAddress(string address)
    {
        EmailAddress = address;
        if (EmailText != null) Faces.WriteLine(EmailText, address);
    }

    protected override void OnEnable() => CloudGateway.OnEmailSent += OnSent;

    protected override void OnDisable()
    {
        CloudGateway.OnEmailSent -= OnSent;
        base.OnDisable();
    }

    public void OnResendPressed(Button button) => Send(button, nameof(OnResendClick));

    public void OnResendClick() => Ask(() => Cloud.SendVerificationLinkEmail(EmailAddress, true));

    private void OnSent(bool isSent)
    {
        if (!TakeAnswer()) return;
        if (isSent) OnDone();
        else TellNoConnection();
    }
}
