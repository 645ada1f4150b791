using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks who logs in to the friends' network. New players type a name and choose a face; those who have played on this
/// machine tap theirs below. A login can join two players' progress or hand the device over, so
/// <see cref="LoginQuestions"/> follow.
/// </summary>
public sealed class LogInWindow : ServiceWindow
{
    /// <summary>An empty name field grows by this share of its size for a moment, to ask for a name.</summary>
    private const float PunchScale = 0.1f,
        PunchTime = 0.4f;

    private readonly FaceChoice faces = new();

    /// <summary>Who has played on this machine.</summary>
    private KnownPeopleList known = new([]);

    /// <summary>Made when the window appears.</summary>
    private LoginQuestions questions = null!;

    /// <summary>
    /// The player says here who they are, and questions lie above that. False after
    /// <see cref="AskAboutPresentPlayer"/>: then there are only questions.
    /// </summary>
    private bool hasForm;

    /// <summary>Hears once who logs in: null if the player has changed their mind.</summary>
    private Action<Person?, LoginClaim>? onFinished;

    private InputField NameField => Object.Require("Window/input-name").Require<InputField>();

    // ---- Opening ----

    /// <param name="known">Who has played on this machine.</param>
    /// <param name="onPersonChosen">Hears who logs in: a new person has no id yet. Null if the player changes their
    /// mind.</param>
    internal static void Open(IReadOnlyList<KnownPerson> known, Action<Person?> onPersonChosen)
    {
        var window = Make<LogInWindow>("LogIn");
        window.known = new KnownPeopleList(known);
        window.hasForm = true;
        window.onFinished = (person, claim) =>
        {
            FacebookManager.Instance.LatestLogin.Claim = claim;
            onPersonChosen(person);
        };
        window.Show();
        window.NameField.Focus();
    }

    /// <summary>
    /// For a new account by e-mail: only asks whether it is for whoever plays here. For others a new road begins.
    /// </summary>
    internal static void AskAboutPresentPlayer(string address, Action<LoginClaim> onAnswer)
    {
        var window = Make<LogInWindow>("LogIn");
        window.onFinished = (_, claim) => onAnswer(claim);
        foreach (var part in window.Object.Children)
            part.SetActive(false);
        window.Show();
        window.questions.AskAboutPresentPlayer(new Person("", address, Faces.Unknown));
    }

    protected override void OnCreate()
    {
        questions = new LoginQuestions(Object, Finish, ReturnToForm);
        ShowFace();
        if (!PresentPlayer.HasSocialAccount && PresentPlayer.ChosenName is { } name)
            NameField.Text = name;
        known.Show(Object);
    }

    // ---- Saying who one is ----

    public void OnFaceBefore()
    {
        faces.Previous();
        OnFaceChosen();
    }

    public void OnNextFace()
    {
        faces.Next();
        OnFaceChosen();
    }

    private void OnFaceChosen()
    {
        ShowFace();
        // The press on the arrow has taken the caret.
        NameField.Focus();
    }

    private void ShowFace() => Object.Require("Window/face").Require<ImageView>().Sprite = faces.Picture;

    /// <summary>The player has typed a name.</summary>
    public void OnGo()
    {
        if (PersonName.Clean(NameField.Text) is { } name)
            questions.OnNameTyped(new Person("", name, faces.Picture), known.FindNamesake(name));
        else
            AskForName();
    }

    private void AskForName()
    {
        Object
            .Require("Window/input-name")
            .DoPunchScale(new System.Numerics.Vector3(PunchScale, PunchScale, 0), PunchTime)
            .SetUpdate(ignoreTimeScale: true);
        // The return key has taken the caret.
        NameField.Focus();
    }

    /// <summary>The player has tapped somebody who has played here.</summary>
    public void OnKnown(Button button)
    {
        if (known.FindByRow(button.Object) is { } chosen)
            questions.OnFaceTapped(chosen);
    }

    // ---- Answering the questions ----

    public void OnMe() => questions.AnswerYes();

    public void OnNotMe() => questions.AnswerNo();

    public void OnBeginAnew() => questions.BeginNewRoad();

    public void OnStay() => OnClose();

    // ---- Closing ----

    /// <summary>Closes a question, or else the window.</summary>
    public override void OnClose()
    {
        if (hasForm && questions.IsOpen)
            ReturnToForm();
        else
            Finish(person: null, LoginClaim.None);
    }

    /// <summary>Whoever takes back what they have said may want to type another name at once.</summary>
    private void ReturnToForm()
    {
        questions.Close();
        // "Log in" may lie under the button that was pressed.
        GamePause.IgnoreTapsForAMoment();
        NameField.Focus();
    }

    /// <summary>Closes the window, and tells who logs in.</summary>
    private void Finish(Person? person, LoginClaim claim)
    {
        // Whoever hears the answer may open the next window: this one must be done with by then.
        var tell = onFinished;
        onFinished = null;
        // Of a question and the window below it, only the question is seen to go.
        if (questions.IsOpen)
            Object.ShowPart("Window", false);
        Leave();
        tell?.Invoke(person, claim);
    }
}
