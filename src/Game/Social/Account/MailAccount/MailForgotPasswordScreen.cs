using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window in which players have a new password sent, if they have forgotten theirs.</summary>
public sealed class MailForgotPasswordScreen : MailAccountScreen
{
    public InputField? EmailText;
    public Button? SendButton;

    protected override void OnEnable()
    {
        MailPasswords.OnLetterSent += OnAnswer;
        EmailText!.Focus();
        OnValueChange("");
    }

    protected override void OnDisable() => MailPasswords.OnLetterSent -= OnAnswer;

    public void OnValueChange(string text) => SendButton!.SetUsable(EmailAddress.IsValid(Typed(EmailText)));

    public void OnSendButtonPressed(Button button) => this.Tap(button, nameof(RequestPassword), SendDelay);

    public void RequestPassword() => Send(() => MailPasswords.RequestNew(Typed(EmailText)));

    /// <summary>The address must be confirmed first: another window sends that letter again.</summary>
    protected override void OnNotConfirmed()
    {
        var address = Typed(EmailText);
        OnClose();
        MailResendVerificationScreen.Open(address);
    }
}
