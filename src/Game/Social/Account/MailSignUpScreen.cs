using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes an account by e-mail for the progress on this device. A letter then asks whether the address is the player's own.</summary>
public sealed class MailSignUpScreen : MailAccountScreen
{
    public InputField? EmailText, PasswordText, ConfirmPasswordText;
    public Button? SignUpButton;

    protected override bool TakesLateAnswers => false;

    protected override void OnEnable()
    {
        CloudGateway.OnUserSignUpCompleted += Answer;
        EmailText!.Focus();
        OnValueChange("");
    }

    protected override void OnDisable()
    {
        CloudGateway.OnUserSignUpCompleted -= Answer;
        base.OnDisable();
    }

    /// <summary>Whether both passwords are the same is only looked at when the button is pressed.</summary>
    public void OnValueChange(string text)
    {
        Say("");
        Allow(SignUpButton, IsEmail(Typed(EmailText)) && IsLongEnough(PasswordText) && IsLongEnough(ConfirmPasswordText));
    }

    public void OnSignUpPressed(Button button) => Leave(button, nameof(CheckSignup));

    public void CheckSignup()
    {
        if (!IsEmail(Typed(EmailText))) return;
        if (Typed(PasswordText) != Typed(ConfirmPasswordText))
        {
            // Behind the dots nobody sees in which one the slip is.
            ConfirmPasswordText!.Text = "";
            Refuse("txt_wrongpassword", PasswordText);
        }
        // Whoever is logged in makes the account for themselves.
        else if (NextPlayers.After(AccountState.New) == NextPlayer.Same || UserProfile.UserEmail != CloudGateway.None || FacebookManager.Instance.IsLoggedIn()) SignUp(false);
        else LogInWindow.AskWhetherSame(Typed(EmailText), isSame =>
        {
            if (this == null) return;
            if (isSame is { } known) SignUp(!known);
            else EmailText!.Focus();
        });
    }

    private void SignUp(bool isSomebodyElse) => Ask(() => Cloud.SignUpByMail(Typed(EmailText), Typed(PasswordText), isSomebodyElse));
}
