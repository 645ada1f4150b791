using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What <see cref="LogInWindow"/> asks before a login, so that nobody loses their road unasked: first "Is that you?",
/// about somebody who has played here or about whoever plays here now. If it is neither, a notice says that a new road
/// begins.
/// </summary>
/// <param name="window">Holds the question and the notice.</param>
/// <param name="logIn">Called once it is clear who logs in, and whether they are the one who plays here: null if that
/// was not asked.</param>
/// <param name="takeBack">Called if the player wants to type another name, or to tap another face.</param>
internal sealed class LoginQuestions(SceneObject window, Action<Person, bool?> logIn, Action takeBack)
{
    private readonly SceneObject question = window.Require("join");
    private readonly SceneObject newRoadNotice = window.Require("anew");

    /// <summary>What the buttons do: "Yes" and "No" below the question, and "Begin" below the notice.</summary>
    private Action? onYes,
        onNo,
        onBegin;

    internal bool IsOpen => question.ActiveSelf || newRoadNotice.ActiveSelf;

    internal void Close()
    {
        question.SetActive(false);
        newRoadNotice.SetActive(false);
    }

    // ---- Who is asked what ----

    /// <summary>A name was typed.</summary>
    /// <param name="namesake">Somebody who has played here with the same name, and is probably the player.</param>
    internal void CheckNewcomer(Person newcomer, KnownPerson? namesake)
    {
        if (namesake is not null)
            AskWhetherKnown(namesake, ifNot: () => LetNewcomerIn(newcomer));
        else
            LetNewcomerIn(newcomer);
    }

    /// <summary>Somebody was tapped who has played here.</summary>
    internal void CheckKnown(KnownPerson chosen)
    {
        if (chosen.Person.Id == FacebookManager.Instance.MyId)
            logIn(chosen.Person, null);
        else if (LoginQuestionText.MayBePresentPlayer(chosen))
            AskWhetherPresentPlayer(chosen.Person);
        else
            AskWhetherKnown(chosen, ifNot: takeBack);
    }

    /// <summary>Where somebody has played already, the newcomer is asked or warned first.</summary>
    private void LetNewcomerIn(Person newcomer)
    {
        if (NextPlayers.After(AccountState.New) == NextPlayer.Same)
            logIn(newcomer, null);
        else if (PresentPlayer.MayBeLoggingIn)
            AskWhetherPresentPlayer(newcomer);
        else
            WarnOfNewRoad(newcomer);
    }

    // ---- The question: "Is that you?" ----

    /// <summary>Asks whether somebody with a new name is the one who plays here.</summary>
    internal void AskWhetherPresentPlayer(Person person)
    {
        onYes = () => logIn(person, true);
        onNo = () => WarnOfNewRoad(person);
        var text = LoginQuestionText.Fill("txt_joinOwn", PresentPlayer.Name, UserProfile.LastUnlockedLevel);
        ShowQuestion(Faces.Own, text);
    }

    /// <summary>Asks whether the player is somebody who has played here.</summary>
    private void AskWhetherKnown(KnownPerson known, Action ifNot)
    {
        onYes = () =>
        {
            if (LoginQuestionText.MayBePresentPlayer(known))
                AskWhetherPresentPlayer(known.Person);
            else
                logIn(known.Person, false);
        };
        onNo = ifNot;
        ShowQuestion(KnownPeopleList.PictureOf(known.Person), LoginQuestionText.For(known));
    }

    private void ShowQuestion(string picture, string text)
    {
        question.Require("Window/img-face").Require<ImageView>().Sprite = picture;
        question.Require("Window/txt-join").Require<TextView>().Text = text;
        question.SetActive(true);
        ServiceWindow.PlayOpening(question);
    }

    internal void AnswerYes() => onYes?.Invoke();

    internal void AnswerNo()
    {
        question.SetActive(false);
        onNo?.Invoke();
    }

    // ---- The notice: a new road begins for somebody else ----

    private void WarnOfNewRoad(Person newcomer)
    {
        onBegin = () => logIn(newcomer, false);
        newRoadNotice.Require("Window/img-face").Require<ImageView>().Sprite = newcomer.Picture;
        newRoadNotice.SetActive(true);
        // The usual text says that whoever played before comes back by a tap on their face. By e-mail they have none.
        if (!PresentPlayer.HasSocialAccount)
            newRoadNotice.Require("Window/txt-anew").Require<TextView>().Text = LoginQuestionText.Fill(
                "txt_joinOtherMail",
                newcomer.Name,
                level: 1
            );
        ServiceWindow.PlayOpening(newRoadNotice);
    }

    internal void BeginNewRoad() => onBegin?.Invoke();
}
