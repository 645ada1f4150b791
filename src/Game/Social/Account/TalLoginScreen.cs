/*
 * Logs in with the address and password typed here. A press on the login button goes through Send
 * to OnLogin, which hands the request to Ask. The result comes back as
 * DataBaseManager.OnUserLoginCompleted, which the inherited Answer hears only while the window is
 * enabled. OnDone then closes the window, while OnUnconfirmed offers the letter for the typed
 * address.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Logs in to an account by e-mail: the device goes on with its progress.</summary>
public sealed class TalLoginScreen : TalScreen
{
    public InputField? EmailText, PasswordText;
    public Button? LoginButton;

    protected override bool TakesLateAnswers => false;

    protected override void OnEnable()
    {
        DataBaseManager.OnUserLoginCompleted += Answer;
        EmailText!.Focus();
        OnEmailValueChange("");
    }

    protected override void OnDisable()
    {
        DataBaseManager.OnUserLoginCompleted -= Answer;
        base.OnDisable();
    }

    /// <summary>
    /// Ignores its argument and reads both fields afresh, so OnEnable can pass an empty text just
    /// to set the button's first state.
    /// </summary>
    public void OnEmailValueChange(string text) => Allow(LoginButton, IsEmail(Typed(EmailText)) && IsLongEnough(PasswordText));

    public void OnLoginPressed(Button button) => Send(button, nameof(OnLogin));

    public void OnSignUpPressed(Button button) => Leave(button, GameUIController.ButtonTypes.blue_button_type_fconnect, nameof(OnSignup));

    public void OnForgotPasswordPressed(Button button) => Leave(button, GameUIController.ButtonTypes.close_button, nameof(OnForgotClick));

    public void OnLogin() => Ask(() => Cloud.GetUserDataWithEmail(Typed(EmailText), Typed(PasswordText)));

    public void OnSignup()
    {
        OnClose();
        Stack.SpawnUIScreen(nameof(TalSignupScreen));
    }

    public void OnForgotClick() => Stack.SpawnUIScreen(nameof(TalForgotPasswordScreen));

    public override void StartThresholdTimer()
    {
        // Who was told that there is no connection must not be logged in later.
        Cloud.GiveUpLogin();
        base.StartThresholdTimer();
    }

    protected override void OnDone() => OnClose();

    protected override void OnUnconfirmed() => OfferLetter(Typed(EmailText));
}
