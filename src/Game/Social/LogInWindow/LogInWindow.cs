using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks who logs in to the friends' network: somebody new, who fills in the <see cref="LoginForm"/>, or somebody who
/// has played on this machine. A login can join two players' progress or hand the device over, so
/// <see cref="LoginQuestions"/> follow.
/// </summary>
public sealed class LogInWindow : ServiceWindow
{
    /// <summary>Who has played on this machine.</summary>
    private KnownPeopleList known = new([]);

    /// <summary>False after <see cref="AskAboutCurrentPlayer"/>: then there are only questions.</summary>
    private bool hasForm;

    /// <summary>Hears once who logs in: null if the player has changed their mind.</summary>
    private Action<Person?, LoginClaim>? onFinished;

    private LoginForm Form => field ??= new LoginForm(Object);

    private LoginQuestionPanels Panels => field ??= new LoginQuestionPanels(Object);

    private LoginQuestions Questions => field ??= new LoginQuestions(Panels, Finish, ReturnToForm);

    // ---- Opening ----

    /// <param name="known">Who has played on this machine.</param>
    /// <param name="onFinished">Hears who logs in: a new person has no id yet. Null if the player changes their
    /// mind.</param>
    internal static void Open(IReadOnlyList<KnownPerson> known, Action<Person?, LoginClaim> onFinished)
    {
        var window = Create<LogInWindow>("LogIn");
        window.known = new KnownPeopleList(known);
        window.hasForm = true;
        window.onFinished = onFinished;
        window.Show();
        window.Form.Focus();
    }

    /// <summary>
    /// For a new account by e-mail: only asks whether it is for whoever plays here. For others a new road begins.
    /// </summary>
    internal static void AskAboutCurrentPlayer(string address, Action<LoginClaim> onAnswer)
    {
        var window = Create<LogInWindow>("LogIn");
        window.onFinished = (_, claim) => onAnswer(claim);
        foreach (var part in window.Object.Children)
            part.SetActive(false);
        window.Show();
        window.Questions.AskAboutCurrentPlayer(new Person(Id: "", address, Faces.Unknown));
    }

    protected override void OnCreate() => Form.Show(known);

    // ---- Buttons: saying who one is ----

    public void OnFaceBefore() => Form.ShowPreviousFace();

    public void OnNextFace() => Form.ShowNextFace();

    /// <summary>The player wants to log in as somebody new, with the name in the form.</summary>
    public void OnGo()
    {
        if (Form.Newcomer is { } newcomer)
            Questions.OnNameTyped(newcomer, known.FindNamesake(newcomer.Name));
        else
            Form.AskForName();
    }

    /// <summary>The player has tapped somebody who has played here.</summary>
    public void OnKnown(Button button)
    {
        if (known.FindByRow(button.Object) is { } chosen)
            Questions.OnFaceTapped(chosen);
    }

    // ---- Buttons: answering the questions ----

    /// <summary>"Yes" to "Is that you?"</summary>
    public void OnMe() => Panels.AnswerYes();

    /// <summary>"No" to "Is that you?"</summary>
    public void OnNotMe() => Panels.AnswerNo();

    /// <summary>The player agrees to begin a new road.</summary>
    public void OnBeginAnew() => Panels.BeginNewRoad();

    /// <summary>The player does not want a new road.</summary>
    public void OnStay() => OnClose();

    // ---- Closing ----

    /// <summary>Closes a question, or else the window.</summary>
    public override void OnClose()
    {
        if (hasForm && Panels.IsOpen)
            ReturnToForm();
        else
            Finish(person: null, LoginClaim.Unknown);
    }

    /// <summary>Whoever takes back what they have said may want to type another name at once.</summary>
    private void ReturnToForm()
    {
        Panels.Close();
        // "Log in" may lie under the button that was pressed.
        EarlyTaps.StartIgnoring();
        Form.Focus();
    }

    /// <summary>Closes the window, and tells who logs in.</summary>
    private void Finish(Person? person, LoginClaim claim)
    {
        // Whoever hears the answer may open the next window: this one must be done with by then.
        var tell = onFinished;
        onFinished = null;
        // Of a question and the window below it, only the question is seen to go.
        if (Panels.IsOpen)
            Object.ShowPart("Window", false);
        Close();
        tell?.Invoke(person, claim);
    }
}
