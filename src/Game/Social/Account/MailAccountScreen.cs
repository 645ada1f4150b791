using System.Text.RegularExpressions;
using Pelloria.Engine;
using Response = Pelloria.Game.CloudGateway.MailAccountResult;

namespace Pelloria.Game;

/// <summary>
/// What the windows of e-mail accounts have in common: a button that is shut until the fields can be right, one request at a time, and
/// a wait that always ends.
/// </summary>
public abstract class MailAccountScreen : Component
{
    private const float SendDelay = 0.4f, LeaveDelay = 0.5f, ExtraTimeout = 5;

    /// <summary>What is wrong.</summary>
    public TextView? ResultText;

    /// <summary>The fields, and what stands in their place once all is done.</summary>
    public SceneObject? MainContent, SuccessContent;

    /// <summary>The present request is answered; what comes later is ignored.</summary>
    public bool IsAnswered;

    private bool isWaiting;

    protected static ScreenStack Stack => ScreenStack.Instance;

    protected static CloudGateway Cloud => CloudGateway.Instance;

    /// <summary>An answer that comes after the player was told that there is none.</summary>
    protected virtual bool TakesLateAnswers => true;

    protected override void OnDisable()
    {
        // The wait belongs to this window: nobody else would end it.
        if (isWaiting) EndWait();
    }

    // ---- Buttons ----

    protected void Send(Button button, string action) => this.Tap(button, action, SendDelay);

    protected void Leave(Button button, string action) => this.Tap(button, action, LeaveDelay);

    public void OnClosePressed(Button button) => Leave(button, nameof(OnClose));

    public void OnOkPressed(Button button) => Leave(button, nameof(OnClose));

    public void OnClose() => Stack.Close(Object);

    protected static void Allow(Button? button, bool isOn)
    {
        if (button != null) button.SetUsable(isOn);
    }

    // ---- Fields ----

    /// <summary>
    /// Words with dots between them, one word or one letter; then four numbers up to 255, or names that end in a country or the like. Words
    /// may be of any script.
    /// </summary>
    public const string MatchEmailPattern =
        @"^(([\w-]+\.)+[\w-]+|[a-zA-Z]|[\w-]{2,})@((([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])\.){3}([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])|([a-zA-Z0-9]+[\w-]+\.)+[a-zA-Z][a-zA-Z0-9-]{1,23})\z";

    private static readonly Regex Address = new(MatchEmailPattern, RegexOptions.NonBacktracking);

    public static bool IsEmail(string? email) => email is not null && Address.IsMatch(email);

    protected static string Typed(InputField? field) => field!.Text.Trim();

    protected static bool IsLongEnough(InputField? password) => Typed(password).Length >= UserProfile.UserPasswordMinLength;

    protected void Say(string id)
    {
        if (ResultText == null) return;
        if (id.Length == 0) ResultText.Text = "";
        else ResultText.SetTextById(id);
    }

    /// <summary>Says what is wrong. It is to be typed again, and return or the button has taken the caret.</summary>
    protected void Refuse(string id, InputField? field)
    {
        // Behind its dots nobody could mend it. A change of text takes the words away.
        if (field != null && field.Secret) field.Text = "";
        Say(id);
        if (field != null) field.Focus();
    }

    // ---- Asking ----

    protected void Ask(Action request)
    {
        if (!Internet.IsReachable)
        {
            InputController.Instance.EnableInput();
            TellNoConnection();
            return;
        }

        CancelCalls(nameof(OnTimeout));
        CallLater(nameof(OnTimeout), UserProfile.ConfirmationTimeout + ExtraTimeout);
        Cloud.BeginWait(nameof(MailAccountScreen), endsByItself: false, 0);
        Say("");
        (IsAnswered, isWaiting) = (false, true);
        request();
    }

    public virtual void OnTimeout()
    {
        EndWait();
        if (!TakesLateAnswers) IsAnswered = true;
        TellNoConnection();
    }

    /// <summary>Every answer ends the wait, the first one counts.</summary>
    protected bool TakeAnswer()
    {
        if (isWaiting) EndWait();
        if (IsAnswered) return false;
        return IsAnswered = true;
    }

    /// <summary>The answers that all windows tell alike.</summary>
    protected void Answer(Response response)
    {
        // Who was told that there is no connection may be typing something else by now: a late answer only has its words.
        var fields = isWaiting ? Object.GetAllBelow<InputField>() : [];
        if (!TakeAnswer()) return;
        switch (response)
        {
            case Response.Success:
                OnDone();
                break;
            case Response.UserUnknown:
                Refuse("txt_usernotexists", fields.Find(field => !field.Secret));
                break;
            case Response.UserExists:
                Refuse("txt_userexists", fields.Find(field => !field.Secret));
                break;
            case Response.WrongPassword:
                Refuse("txt_wrongpassword", fields.Find(field => field.Secret));
                break;
            case Response.NotVerified:
                OnUnconfirmed();
                break;
            default:
                InputController.Instance.EnableInput();
                TellNoConnection();
                break;
        }
    }

    protected virtual void OnDone()
    {
        Say("");
        MainContent!.SetActive(false);
        SuccessContent!.SetActive(true);
        // "OK" comes to stand where the player has just pressed.
        InputController.Instance.IgnoreStrayTaps();
    }

    protected virtual void OnUnconfirmed()
    {
    }

    internal static void OfferLetter(string address)
    {
        if (Stack.OpenScreen("TalResendVerification") is { } window) window.Require<MailResendVerificationScreen>().SetAddress(address);
    }

    protected static void TellNoConnection() => Stack.ShowMessage("txt_error", "msg_internet", true);

    private void EndWait()
    {
        isWaiting = false;
        CancelCalls(nameof(OnTimeout));
        Cloud.EndWait(nameof(MailAccountScreen), false);
    }
}
