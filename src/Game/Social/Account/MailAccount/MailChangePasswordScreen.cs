using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window in which players change the password of the account that is logged in.</summary>
public sealed class MailChangePasswordScreen : MailAccountScreen
{
    public InputField? OldPasswordText,
        PasswordText,
        ConfirmPasswordText;
    public Button? ResetButton;

    protected override void OnEnable()
    {
        MailPasswords.OnChanged += OnAnswer;
        OldPasswordText!.Focus();
        OnValueChange("");
    }

    protected override void OnDisable() => MailPasswords.OnChanged -= OnAnswer;

    public void OnValueChange(string text)
    {
        ShowText("");
        ResetButton!.SetUsable(
            MayBePassword(OldPasswordText)
                && IsLongEnoughAsNew(ConfirmPasswordText)
                && Typed(PasswordText) == Typed(ConfirmPasswordText)
        );
    }

    public void OnResetPressed(Button button) => this.Tap(button, nameof(ChangePassword), SendDelay);

    public void ChangePassword()
    {
        if (Typed(PasswordText) == Typed(ConfirmPasswordText))
            Send(() => MailPasswords.Change(Typed(OldPasswordText), Typed(PasswordText)));
        else
            ShowText("txt_wrongpassword");
    }
}
