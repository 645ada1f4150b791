using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window in which players ask for one more letter to confirm the address of their account.</summary>
public sealed class MailResendVerificationScreen : MailAccountScreen
{
    public TextView? EmailText;

    private string account = "";

    internal static void Open(string address)
    {
        if (Stack.OpenScreen("TalResendVerification") is { } window)
            window.Require<MailResendVerificationScreen>().SetAddress(address);
    }

    private void SetAddress(string address)
    {
        account = address;
        // A long address is cut to its place.
        if (EmailText != null)
            NameLabel.WriteLine(EmailText, address);
    }

    protected override void OnEnable() => MailLetters.OnSent += OnSent;

    protected override void OnDisable() => MailLetters.OnSent -= OnSent;

    public void OnResendPressed(Button button) => this.Tap(button, nameof(SendAgain), SendDelay);

    public void SendAgain() => Send(() => MailLetters.SendConfirmationAgain(account));

    private void OnSent(bool isSent)
    {
        if (!TryEndRequest())
            return;
        if (isSent)
            OnDone();
        else
            ShowNoConnection();
    }
}
