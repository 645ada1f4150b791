using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window in which players log in by e-mail. The device then goes on with the progress of their account.
/// </summary>
public sealed class MailLoginScreen : MailAccountScreen
{
    public InputField? EmailText,
        PasswordText;
    public Button? LoginButton;

    protected override bool TakesLateAnswers => false;

    protected override void OnEnable()
    {
        MailLogin.OnCompleted += OnAnswer;
        EmailText!.Focus();
        OnEmailValueChange("");
    }

    protected override void OnDisable() => MailLogin.OnCompleted -= OnAnswer;

    /// <summary>Both fields call this: the button follows what is typed.</summary>
    public void OnEmailValueChange(string text) =>
        LoginButton!.SetUsable(EmailAddress.IsValid(Typed(EmailText)) && MayBePassword(PasswordText));

    public void OnLoginPressed(Button button) => this.Tap(button, nameof(LogIn), SendDelay);

    public void OnSignUpPressed(Button button) => this.Tap(button, nameof(OpenSignUp), TapDelay);

    public void OnForgotPasswordPressed(Button button) => this.Tap(button, nameof(OpenForgottenPassword), TapDelay);

    public void LogIn() => Send(() => MailLogin.LogIn(Typed(EmailText), Typed(PasswordText)));

    public void OpenSignUp()
    {
        OnClose();
        Stack.OpenScreen("TalSignupScreen");
    }

    public void OpenForgottenPassword() => Stack.OpenScreen("TalForgotPasswordScreen");

    protected override void OnTimeout()
    {
        // Who was told that there is no connection must not be logged in later.
        CurrentLogin.Cancel();
        base.OnTimeout();
    }

    protected override void OnDone() => OnClose();

    protected override void OnNotConfirmed() => MailResendVerificationScreen.Open(Typed(EmailText));
}
