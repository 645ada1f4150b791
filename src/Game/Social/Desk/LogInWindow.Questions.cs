using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What the window asks before a login, so that nobody loses their road unasked: first "Is that you?", about somebody
/// who has played here or about whoever plays here now. If it is neither, a notice says that a new road begins.
/// </summary>
public sealed partial class LogInWindow
{
    /// <summary>Parts of the template that open over the window.</summary>
    private const string Question = "join",
        NewRoadNotice = "anew";

    /// <summary>What the buttons do: "Yes" and "No" below the question, and "Begin" below the notice.</summary>
    private Action? onMe,
        onNotMe,
        onBeginAnew;

    private bool IsQuestionOpen => Object.Require(Question).ActiveSelf;

    private bool IsNewRoadNoticeOpen => Object.Require(NewRoadNotice).ActiveSelf;

    /// <summary>Nobody has played with this name yet: a login may have failed after it was written down.</summary>
    private static bool IsUnused(KnownPerson person) => person.Level == 0;

    /// <summary>A name without progress may be a new one of whoever plays here.</summary>
    private static bool MayBePresentPlayer(KnownPerson person) => PresentPlayer.MayBeLoggingIn && IsUnused(person);

    // ---- Who is to be asked what ----

    /// <summary>A name was typed. Somebody known with the same name is probably them.</summary>
    private void CheckNewcomer(Person person)
    {
        if (Namesakes.Find(known, person.Name) is { } namesake)
            AskWhetherKnown(namesake, ifNot: () => LetNewcomerIn(person));
        else
            LetNewcomerIn(person);
    }

    /// <summary>Somebody known was tapped.</summary>
    private void CheckKnown(KnownPerson chosen)
    {
        if (chosen.Person.Id == FacebookManager.Instance.MyId)
            Finish(chosen.Person);
        else if (MayBePresentPlayer(chosen))
            AskWhetherPresentPlayer(chosen.Person);
        else
            AskWhetherKnown(chosen, ifNot: () => ReturnToName(Question));
    }

    /// <summary>Where somebody has played already, the newcomer is asked or warned first.</summary>
    private void LetNewcomerIn(Person person)
    {
        if (NextPlayers.After(AccountState.New) == NextPlayer.Same)
            Finish(person);
        else if (PresentPlayer.MayBeLoggingIn)
            AskWhetherPresentPlayer(person);
        else
            WarnOfNewRoad(person);
    }

    // ---- The question: "Is that you?" ----

    /// <summary>Asks whether somebody with a new name is the one who plays here.</summary>
    private void AskWhetherPresentPlayer(Person person)
    {
        onMe = () => Finish(person, isSame: true);
        onNotMe = () => WarnOfNewRoad(person);
        ShowQuestion(Faces.Own, "txt_joinOwn", PresentPlayer.Name, UserProfile.LastUnlockedLevel);
    }

    /// <summary>Asks whether the player is somebody who has played here.</summary>
    private void AskWhetherKnown(KnownPerson person, Action ifNot)
    {
        onMe = () => LetKnownIn(person);
        onNotMe = ifNot;
        ShowQuestion(PictureOf(person.Person), QuestionFor(person), person.Person.Name, person.Level);
    }

    private void LetKnownIn(KnownPerson person)
    {
        if (MayBePresentPlayer(person))
            AskWhetherPresentPlayer(person.Person);
        else
            Finish(person.Person, isSame: false);
    }

    /// <summary>The id of a text: the question also says what becomes of the progress that lies here.</summary>
    private static string QuestionFor(KnownPerson person)
    {
        if (person.Person.Id == FacebookManager.Instance.MyId)
            return "txt_joinOwn";
        if (MayBePresentPlayer(person))
            return "txt_joinTextNew";
        if (NextPlayers.After(AccountState.OnlyInCloud) == NextPlayer.AccountOwner)
            return PresentPlayer.HasSocialAccount ? "txt_joinOther" : "txt_joinOtherMail";
        return IsUnused(person) ? "txt_joinTextNew" : "txt_joinText";
    }

    private void ShowQuestion(string picture, string textId, string name, int level)
    {
        var question = Object.Require(Question);
        question.Require("Window/img-face").Require<ImageView>().Sprite = picture;
        question.Require("Window/txt-join").Require<TextView>().Text = TextOf(textId, name, level);
        question.SetActive(true);
        Open(question);
    }

    /// <summary>In these texts "###" stands for a name, and "##" for a level.</summary>
    private static string TextOf(string textId, string name, int level) =>
        LocaleManager
            .Instance.GetFormattedText(textId, new TextPlaceholder("###", name))
            .Replace("##", Math.Max(level, 1).ToString(), StringComparison.Ordinal);

    public void OnMe() => onMe?.Invoke();

    public void OnNotMe()
    {
        Object.Require(Question).SetActive(false);
        onNotMe?.Invoke();
    }

    // ---- The notice: a new road begins for somebody else ----

    private void WarnOfNewRoad(Person person)
    {
        onBeginAnew = () => Finish(person, isSame: false);
        var notice = Object.Require(NewRoadNotice);
        notice.Require("Window/img-face").Require<ImageView>().Sprite = person.Picture;
        notice.SetActive(true);
        // The usual text says that whoever played before comes back by a tap on their face. By e-mail they have none.
        if (!PresentPlayer.HasSocialAccount)
            notice.Require("Window/txt-anew").Require<TextView>().Text = TextOf(
                "txt_joinOtherMail",
                person.Name,
                level: 1
            );
        Open(notice);
    }

    public void OnBeginAnew() => onBeginAnew?.Invoke();

    public void OnStay()
    {
        if (isForLogin)
            ReturnToName(NewRoadNotice);
        else
            Finish(person: null);
    }

    // ---- Taking back an answer ----

    /// <summary>Closes a question. Whoever takes back their answer may want to type another name at once.</summary>
    private void ReturnToName(string question)
    {
        Object.Require(question).SetActive(false);
        // "Log in" may lie under the button that was pressed.
        GamePause.IgnoreTapsForAMoment();
        NameField.Focus();
    }

    /// <summary>Closes only what lies on top.</summary>
    public override void OnClose()
    {
        if (IsNewRoadNoticeOpen)
            OnStay();
        else if (IsQuestionOpen && isForLogin)
            ReturnToName(Question);
        else
            Finish(person: null);
    }
}
