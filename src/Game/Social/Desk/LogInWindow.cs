using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks who logs in to the friends' network. New players type a name and choose a face; those who have played on this
/// machine tap theirs below. A login can join two players' progress or hand the device over, so the window says first
/// whose it is, and asks.
/// </summary>
public sealed class LogInWindow : ServiceWindow
{
    /// <summary>The pictures "neighbour-1" to "neighbour-220".</summary>
    private const int FaceCount = 220;

    /// <summary>
    /// Parts of the template that open over the window: "Is that you?", and the notice that a new road begins.
    /// </summary>
    private const string Question = "join",
        NewRoadNotice = "anew";

    /// <summary>Hears who logs in. Null if the window only asks whether it is still the one who plays here.</summary>
    private Action<Person?>? tellPerson;

    /// <summary>Hears the answer to that question. Null if the window is for a login.</summary>
    private Action<bool?>? tellWhetherSame;

    private IReadOnlyList<KnownPerson> known = [];

    /// <summary>Of whom the question speaks; null if it speaks of the one who plays here.</summary>
    private KnownPerson? asked;

    /// <summary>
    /// Who logs in if they are new: the typed name and the chosen face. Null after a tap on somebody known.
    /// </summary>
    private Person? newcomer;

    /// <summary>The chosen face, from 0.</summary>
    private int face;

    private InputField NameField => Object.Require("Window/input-name").Require<InputField>();

    private string FacePicture => $"neighbour-{face + 1}";

    // ---- What is known of whoever plays here ----

    private static bool HasSocialAccount => FacebookManager.Instance.MyId != FacebookManager.DefaultId;

    /// <summary>They are logged in by e-mail only: whoever logs in to the friends' network now may be them.</summary>
    private static bool MayBePresent => !HasSocialAccount && UserProfile.UserEmail != CloudGateway.None;

    private static string PresentName
    {
        get
        {
            if (LeagueManager.HasOwnName)
                return UserProfile.Instance.GetUserName(false);
            return HasSocialAccount ? FacebookManager.LastName : CloudGateway.LastMail;
        }
    }

    // ---- Opening ----

    /// <param name="known">Who has played on this machine.</param>
    /// <param name="tellPerson">Hears who logs in: a new person has no id yet. Null if the player changes their
    /// mind.</param>
    internal static void Open(IReadOnlyList<KnownPerson> known, Action<Person?> tellPerson)
    {
        var window = Make<LogInWindow>("LogIn");
        window.known = known;
        window.tellPerson = tellPerson;
        window.Show();
        window.NameField.Focus();
    }

    /// <summary>
    /// For a new account by e-mail: only asks whether it is for whoever plays here. For others a new road begins.
    /// </summary>
    /// <param name="tellWhetherSame">Hears the answer. Null if the player changes their mind.</param>
    internal static void AskWhetherSame(string address, Action<bool?> tellWhetherSame)
    {
        var window = Make<LogInWindow>("LogIn");
        window.tellWhetherSame = tellWhetherSame;
        foreach (var part in window.Object.Children)
            part.SetActive(false);
        window.Show();
        window.AskWhetherSame(new Person("", address, Faces.Unknown));
    }

    protected override void OnCreate()
    {
        // Any face to begin with.
        face = (int)(Clock.Utc.Ticks / TimeSpan.TicksPerSecond % FaceCount);
        ShowFace();
        // The player has chosen a name for the tournaments.
        if (!HasSocialAccount && UserProfile.Instance != null && LeagueManager.HasOwnName)
            NameField.Text = UserProfile.Instance.GetUserName(false);
        ListKnown();
    }

    private void ListKnown()
    {
        var template = Object.Require("Window/known/content/template");
        foreach (var one in known)
        {
            var row = template.Copy(template.Parent!);
            row.Name = one.Person.Id;
            row.Require("img-face").Require<ImageView>().Sprite = PictureOf(one.Person);
            Faces.WriteName(row.Require("txt-name").Require<TextView>(), one.Person.Name);
            row.SetActive(true);
        }

        Object.Require("Window/txt-alone").SetActive(known.Count == 0);
        Object.Require("Window/txt-known").SetActive(known.Count > 0);
        Object.Require("Window/known").SetActive(known.Count > 0);
    }

    private static string PictureOf(Person person) =>
        PictureCatalog.Exists(person.Picture) ? person.Picture : Faces.Unknown;

    // ---- Choosing a face ----

    public void OnFaceBefore() => TurnFaces(-1);

    public void OnNextFace() => TurnFaces(1);

    private void TurnFaces(int by)
    {
        face = (face + by + FaceCount) % FaceCount;
        ShowFace();
        // The press on the arrow has taken the caret.
        NameField.Focus();
    }

    private void ShowFace() => Object.Require("Window/face").Require<ImageView>().Sprite = FacePicture;

    // ---- Saying who one is ----

    /// <summary>The player has typed a name. Somebody known with the same name is probably them.</summary>
    public void OnGo()
    {
        if (People.CleanName(NameField.Text) is not { } name)
        {
            Object
                .Require("Window/input-name")
                .DoPunchScale(new System.Numerics.Vector3(0.1f, 0.1f, 0), 0.4f)
                .SetUpdate(ignoreTimeScale: true);
            // The name is still to come, and return has taken the caret.
            NameField.Focus();
            return;
        }

        newcomer = new Person("", name, FacePicture);
        if (FindNamesake(name) is { } likely)
            Ask(likely);
        else
            Welcome();
    }

    /// <summary>
    /// Of several with this name, the one who played here last, or else the one who has come furthest.
    /// </summary>
    private KnownPerson? FindNamesake(string name)
    {
        var namesakes = known.Where(one =>
            WithPlainI(one.Person.Name).Equals(WithPlainI(name), StringComparison.OrdinalIgnoreCase)
        );
        return namesakes
            .OrderByDescending(one => one.Person.Id == FacebookManager.Instance.MyId)
            .ThenByDescending(one => one.Level)
            .FirstOrDefault();
    }

    /// <summary>In Turkish "I" is the capital of "ı", and "İ" that of "i": here all four are one letter.</summary>
    private static string WithPlainI(string name) => name.Replace('İ', 'i').Replace('ı', 'i');

    /// <summary>The player has tapped somebody who has played here.</summary>
    public void OnKnown(Button button)
    {
        newcomer = null;
        if (known.FirstOrDefault(one => one.Person.Id == button.Object.Name) is not { } chosen)
            return;
        if (chosen.Person.Id == FacebookManager.Instance.MyId)
            End(chosen.Person);
        else if (MayBePresent && IsUnused(chosen))
            AskWhetherSame(chosen.Person);
        else
            Ask(chosen);
    }

    /// <summary>Nobody has played with this name yet: a login may have failed after it was written down.</summary>
    private static bool IsUnused(KnownPerson person) => person.Level == 0;

    /// <summary>
    /// Lets a new person in. Where somebody has played already, they are asked or warned first: nobody may lose their
    /// road unasked.
    /// </summary>
    private void Welcome()
    {
        if (NextPlayers.After(AccountState.New) == NextPlayer.Same)
            End(newcomer);
        else if (MayBePresent)
            AskWhetherSame(newcomer!);
        else
            WarnOfNewRoad();
    }

    // ---- The question: "Is that you?" ----

    /// <summary>Asks whether a new person is the one who plays here.</summary>
    private void AskWhetherSame(Person person)
    {
        asked = null;
        newcomer = person;
        ShowQuestion(Faces.Own, "txt_joinOwn", PresentName, UserProfile.LastUnlockedLevel);
    }

    /// <summary>Asks whether the player is somebody who has played here.</summary>
    private void Ask(KnownPerson person)
    {
        asked = person;
        ShowQuestion(PictureOf(person.Person), QuestionFor(person), person.Person.Name, person.Level);
    }

    /// <summary>The id of a text: the question also says what becomes of the progress that lies here.</summary>
    private static string QuestionFor(KnownPerson person)
    {
        if (person.Person.Id == FacebookManager.Instance.MyId)
            return "txt_joinOwn";
        if (MayBePresent && IsUnused(person))
            return "txt_joinTextNew";
        if (NextPlayers.After(AccountState.OnlyInCloud) == NextPlayer.AccountOwner)
            return HasSocialAccount ? "txt_joinOther" : "txt_joinOtherMail";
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

    public void OnMe()
    {
        if (asked is { } person && MayBePresent && IsUnused(person))
            AskWhetherSame(person.Person);
        else if (asked is not null)
            End(asked.Person, isSame: false);
        else
            End(newcomer, isSame: true);
    }

    public void OnNotMe()
    {
        Object.Require(Question).SetActive(false);
        if (asked is null)
            WarnOfNewRoad();
        else if (newcomer is not null)
            Welcome();
        else
            ReturnToName(Question);
    }

    // ---- The notice: a new road begins for somebody else ----

    private void WarnOfNewRoad()
    {
        var notice = Object.Require(NewRoadNotice);
        notice.Require("Window/img-face").Require<ImageView>().Sprite = newcomer!.Picture;
        notice.SetActive(true);
        // The usual text says that whoever played before comes back by a tap on their face. By e-mail they have none.
        if (!HasSocialAccount)
            notice.Require("Window/txt-anew").Require<TextView>().Text = TextOf("txt_joinOtherMail", newcomer!.Name, 1);
        Open(notice);
    }

    public void OnBeginAnew() => End(newcomer, isSame: false);

    public void OnStay()
    {
        if (tellWhetherSame is null)
            ReturnToName(NewRoadNotice);
        else
            End(null);
    }

    // ---- Closing ----

    /// <summary>Closes a question. Whoever takes back their answer may want to type another name at once.</summary>
    private void ReturnToName(string question)
    {
        Object.Require(question).SetActive(false);
        // "Log in" may lie under the button that was pressed.
        GamePause.ShutForAMoment();
        NameField.Focus();
    }

    public override void OnClose()
    {
        if (Object.Require(NewRoadNotice).ActiveSelf)
            OnStay();
        else if (Object.Require(Question).ActiveSelf && tellWhetherSame is null)
            ReturnToName(Question);
        else
            End(null);
    }

    /// <param name="person">Who logs in; null if the player has changed their mind.</param>
    /// <param name="isSame">Whether they are the one who plays here; null if that was not asked.</param>
    private void End(Person? person, bool? isSame = null)
    {
        // Whoever hears the answer may open the next window: this one must be done with by then.
        var (toldPerson, toldWhetherSame) = (tellPerson, tellWhetherSame);
        (tellPerson, tellWhetherSame) = (null, null);
        // Of a question and the window below it, only the question is seen to go.
        if (Object.Require(Question).ActiveSelf || Object.Require(NewRoadNotice).ActiveSelf)
            Object.ShowPart("Window", false);
        Leave();
        if (toldPerson is not null)
            FacebookManager.Instance.NoteWhoLogsIn(isSomebodyElse: isSame == false);
        toldPerson?.Invoke(person);
        toldWhetherSame?.Invoke(isSame);
    }
}
