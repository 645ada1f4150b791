using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What <see cref="LogInWindow"/> asks before a login, so that nobody loses their road unasked: first "Is that you?",
/// about somebody who has played here or about whoever plays here now. If it is neither, a notice says that a new road
/// begins.
/// </summary>
/// <param name="window">Holds the question and the notice.</param>
/// <param name="logIn">Called once it is clear who logs in.</param>
/// <param name="takeBack">Called if the player wants to type another name, or to tap another face.</param>
internal sealed class LoginQuestions(SceneObject window, Action<Person, LoginClaim> logIn, Action takeBack)
{
    private readonly SceneObject question = window.Require("join");
    private readonly SceneObject newRoadNotice = window.Require("anew");

    /// <summary>What the buttons do: "Yes" and "No" below the latest question, and "Begin" below the notice.</summary>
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

    /// <summary>The player has typed a name.</summary>
    /// <param name="namesake">Somebody who has played here with the same name, and is probably the player.</param>
    internal void OnNameTyped(Person newcomer, KnownPerson? namesake)
    {
        if (namesake is not null)
            AskAboutKnown(namesake, ifNot: () => LetNewcomerIn(newcomer));
        else
            LetNewcomerIn(newcomer);
    }

    /// <summary>The player has tapped the face of somebody who has played here.</summary>
    internal void OnFaceTapped(KnownPerson chosen)
    {
        if (chosen.Person.Id == FacebookManager.Instance.MyId)
            logIn(chosen.Person, LoginClaim.None);
        else if (PresentPlayer.MayBe(chosen))
            AskAboutPresentPlayer(chosen.Person);
        else
            AskAboutKnown(chosen, ifNot: takeBack);
    }

    /// <summary>Where somebody has played already, the newcomer is asked or warned first.</summary>
    private void LetNewcomerIn(Person newcomer)
    {
        if (NextPlayers.IsGuest)
            logIn(newcomer, LoginClaim.None);
        else if (PresentPlayer.HasOnlyMailAccount)
            AskAboutPresentPlayer(newcomer);
        else
            WarnOfNewRoad(newcomer);
    }

    // ---- The question: "Is that you?" ----

    /// <summary>Asks about whoever plays here now.</summary>
    /// <param name="newcomer">Who logs in, with a name that nobody has played with.</param>
    internal void AskAboutPresentPlayer(Person newcomer) =>
        Ask(
            Faces.Own,
            LoginQuestionText.ForPresentPlayer,
            ifYes: () => logIn(newcomer, LoginClaim.PresentPlayer),
            ifNo: () => WarnOfNewRoad(newcomer)
        );

    /// <summary>Asks about somebody who has played here.</summary>
    private void AskAboutKnown(KnownPerson known, Action ifNot) =>
        Ask(
            KnownPeopleList.PictureOf(known.Person),
            LoginQuestionText.For(known),
            ifYes: () => LetKnownIn(known),
            ifNo: ifNot
        );

    private void LetKnownIn(KnownPerson known)
    {
        if (PresentPlayer.MayBe(known))
            AskAboutPresentPlayer(known.Person);
        else
            logIn(known.Person, LoginClaim.SomebodyElse);
    }

    private void Ask(string picture, string text, Action ifYes, Action ifNo)
    {
        (onYes, onNo) = (ifYes, ifNo);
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
        onBegin = () => logIn(newcomer, LoginClaim.SomebodyElse);
        newRoadNotice.Require("Window/img-face").Require<ImageView>().Sprite = newcomer.Picture;
        newRoadNotice.SetActive(true);
        // The usual text says that whoever played before comes back by a tap on their face. By e-mail they have none.
        if (!PresentPlayer.HasSocialAccount)
            newRoadNotice.Require("Window/txt-anew").Require<TextView>().Text =
                LoginQuestionText.ForNewRoadAfterMailPlayer(newcomer);
        ServiceWindow.PlayOpening(newRoadNotice);
    }

    internal void BeginNewRoad() => onBegin?.Invoke();
}
