using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window in which players make an account by e-mail, to find their progress on another device. A letter then asks
/// them to confirm the address.
/// </summary>
public sealed class MailSignUpScreen : MailAccountScreen
{
    public InputField? EmailText,
        PasswordText,
        ConfirmPasswordText;
    public Button? SignUpButton;

    protected override bool TakesLateAnswers => false;

    protected override void OnEnable()
    {
        MailSignUp.OnCompleted += OnAnswer;
        EmailText!.Focus();
        OnValueChange("");
    }

    protected override void OnDisable() => MailSignUp.OnCompleted -= OnAnswer;

    /// <summary>Does not compare the two passwords: that is done when the button is pressed.</summary>
    public void OnValueChange(string text)
    {
        ShowText("");
        SignUpButton!.SetUsable(
            EmailAddress.IsValid(Typed(EmailText))
                && IsLongEnoughAsNew(PasswordText)
                && IsLongEnoughAsNew(ConfirmPasswordText)
        );
    }

    public void OnSignUpPressed(Button button) => this.Tap(button, nameof(CheckAndSignUp), TapDelay);

    public void CheckAndSignUp()
    {
        if (!EmailAddress.IsValid(Typed(EmailText)))
            return;
        if (Typed(PasswordText) != Typed(ConfirmPasswordText))
        {
            // Behind the dots nobody sees in which one the slip is.
            ConfirmPasswordText!.Text = "";
            ShowError("txt_wrongpassword", PasswordText);
        }
        else if (IsForCurrentPlayer)
        {
            SignUp(isSomebodyElse: false);
        }
        else
        {
            AskWhoSignsUp();
        }
    }

    /// <summary>
    /// Players who are logged in make the account for themselves, and so do guests. After a logout nobody knows who
    /// signs up.
    /// </summary>
    private static bool IsForCurrentPlayer
    {
        get
        {
            var isLoggedIn = MailAccount.IsLoggedIn || FacebookManager.Instance.IsLoggedIn();
            return isLoggedIn || NextPlayerChoice.IsGuest;
        }
    }

    private void AskWhoSignsUp() => LogInWindow.AskAboutCurrentPlayer(Typed(EmailText), OnClaim);

    private void OnClaim(LoginClaim claim)
    {
        var isWindowGone = this == null;
        if (isWindowGone)
            return;
        if (claim == LoginClaim.Unknown)
            EmailText!.Focus();
        else
            SignUp(isSomebodyElse: claim == LoginClaim.SomebodyElse);
    }

    private void SignUp(bool isSomebodyElse) =>
        Send(() => MailSignUp.SignUp(Typed(EmailText), Typed(PasswordText), isSomebodyElse));
}
