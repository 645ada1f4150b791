using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A player chooses a name and a face. Those who have played here stand below: being one of them makes two players' progress one,
/// so the window says whose it is and asks.
/// </summary>
public sealed class LogInWindow : ServiceWindow
{
    private const int FaceCount = 220;

    private Action<Person?>? end;

    /// <summary>Hears whether it is whoever plays here, if nothing else is asked; none if the player changed their mind.</summary>
    private Action<bool?>? told;

    private IReadOnlyList<KnownPerson> known = [];
    private KnownPerson? asked;
    private Person? newcomer;
    private int face;

    private InputField NameField => Object.Require("Window/input-name").Require<InputField>();

    /// <summary>Whoever plays here has a social account: they find their way back by it.</summary>
    private static bool HasSocialAccount => FacebookManager.Instance.MyId != FacebookManager.DefaultId;

    /// <summary>As whom the player is known who plays here.</summary>
    private static string PresentName => LeagueManager.HasOwnName ? UserProfile.Instance.GetUserName(false) : HasSocialAccount ? FacebookManager.LastName : CloudGateway.LastMail;

    /// <summary>A person without a number is a new one; none: the player changed their mind.</summary>
    internal static void Open(IReadOnlyList<KnownPerson> known, Action<Person?> end)
    {
        var window = Make<LogInWindow>("LogIn");
        (window.known, window.end) = (known, end);
        window.Show();
        window.NameField.Focus();
    }

    /// <summary>Only asks whether it is still the one who plays here. A new road begins for all others.</summary>
    internal static void AskWhetherSame(string address, Action<bool?> told)
    {
        var window = Make<LogInWindow>("LogIn");
        window.told = told;
        foreach (var part in window.Object.Children) part.SetActive(false);
        window.Show();
        window.AskWhetherSame(new Person("", address, Faces.Unknown));
    }

    protected override void OnCreate()
    {
        face = (int)(Clock.Utc.Ticks / TimeSpan.TicksPerSecond % FaceCount);
        ShowFace();
        // The name that the player has chosen for the tournaments.
        if (!HasSocialAccount && UserProfile.Instance != null && LeagueManager.HasOwnName) NameField.Text = UserProfile.Instance.GetUserName(false);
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

    public void OnFaceBefore() => Turn(-1);

    public void OnNextFace() => Turn(1);

    public void OnGo()
    {
        if (People.CleanName(NameField.Text) is not { } clean)
        {
            Object.Require("Window/input-name").DoPunchScale(new System.Numerics.Vector3(0.1f, 0.1f, 0), 0.4f).SetUpdate(ignoreTimeScale: true);
            // The name is still to come, and return has taken the caret.
            NameField.Focus();
            return;
        }

        newcomer = new Person("", clean, $"neighbour-{face + 1}");
        // Who types their old name means themselves.
        var same = known.Where(one => WithPlainI(one.Person.Name).Equals(WithPlainI(clean), StringComparison.OrdinalIgnoreCase));
        // Of two with one name, the one who played here last.
        if (same.OrderByDescending(one => one.Person.Id == FacebookManager.Instance.MyId).ThenByDescending(one => one.Level).FirstOrDefault() is { } likely) Ask(likely);
        else Welcome();
    }

    /// <summary>In Turkish "I" is the capital of "ı", and "İ" that of "i": here all four are one letter.</summary>
    private static string WithPlainI(string name) => name.Replace('İ', 'i').Replace('ı', 'i');

    public void OnKnown(Button button)
    {
        newcomer = null;
        if (known.FirstOrDefault(one => one.Person.Id == button.Object.Name) is not { } chosen) return;
        if (chosen.Person.Id == FacebookManager.Instance.MyId) End(chosen.Person);
        else if (MayBePresent && IsUnused(chosen)) AskWhetherSame(chosen.Person);
        else Ask(chosen);
    }

    /// <summary>Without a social account it may be the one who plays here.</summary>
    private static bool MayBePresent => !HasSocialAccount && UserProfile.UserEmail != CloudGateway.None;

    /// <summary>Nobody has played with this name yet: a login may have failed after it was written down.</summary>
    private static bool IsUnused(KnownPerson person) => person.Level == 0;

    /// <summary>Nobody loses their road unasked: on a device that has been played on, a new player begins anew.</summary>
    private void Welcome()
    {
        if (NextPlayers.After(AccountState.New) == NextPlayer.Same) End(newcomer);
        else if (MayBePresent) AskWhetherSame(newcomer!);
        else WarnOfNewRoad();
    }

    private void AskWhetherSame(Person person)
    {
        (asked, newcomer) = (null, person);
        ShowQuestion(Faces.Own, "txt_joinOwn", PresentName, UserProfile.LastUnlockedLevel);
    }

    private void WarnOfNewRoad()
    {
        var notice = Object.Require("anew");
        notice.Require("Window/img-face").Require<ImageView>().Sprite = newcomer!.Picture;
        notice.SetActive(true);
        // There is no old face to tap.
        if (!HasSocialAccount) notice.Require("Window/txt-anew").Require<TextView>().Text = TextOf("txt_joinOtherMail", newcomer!.Name, 1);
        Open(notice);
    }

    public void OnBeginAnew() => End(newcomer, false);

    public void OnStay()
    {
        if (told is null) ReturnToName("anew");
        else End(null);
    }

    /// <summary>Whoever takes back their answer may want to type another name at once.</summary>
    private void ReturnToName(string question)
    {
        Object.Require(question).SetActive(false);
        // "Log in" may lie under the button that was pressed.
        GamePause.ShutForAMoment();
        NameField.Focus();
    }

    private void Ask(KnownPerson person)
    {
        asked = person;
        ShowQuestion(PictureOf(person.Person), QuestionFor(person), person.Person.Name, person.Level);
    }

    private static string QuestionFor(KnownPerson person)
    {
        if (person.Person.Id == FacebookManager.Instance.MyId) return "txt_joinOwn";
        if (MayBePresent && IsUnused(person)) return "txt_joinTextNew";
        if (NextPlayers.After(AccountState.Known) == NextPlayer.Returns) return HasSocialAccount ? "txt_joinOther" : "txt_joinOtherMail";
        return person.Level > 0 ? "txt_joinText" : "txt_joinTextNew";
    }

    private void ShowQuestion(string picture, string words, string name, int level)
    {
        var question = Object.Require("join");
        question.Require("Window/img-face").Require<ImageView>().Sprite = picture;
        question.Require("Window/txt-join").Require<TextView>().Text = TextOf(words, name, level);
        question.SetActive(true);
        Open(question);
    }

    private static string TextOf(string words, string name, int level) =>
        LocaleManager.Instance.GetFormattedText(words, new TextPlaceholder("###", name)).Replace("##", Math.Max(level, 1).ToString(), StringComparison.Ordinal);

    public void OnMe()
    {
        if (asked is { } person && MayBePresent && IsUnused(person)) AskWhetherSame(person.Person);
        else End(asked?.Person ?? newcomer, asked is null);
    }

    public void OnNotMe()
    {
        Object.Require("join").SetActive(false);
        if (asked is null) WarnOfNewRoad();
        else if (newcomer is not null) Welcome();
        else ReturnToName("join");
    }

    public override void OnClose()
    {
        if (Object.Require("anew").ActiveSelf) OnStay();
        else if (Object.Require("join").ActiveSelf && told is null) ReturnToName("join");
        else End(null);
    }

    private void Turn(int by)
    {
        face = (face + by + FaceCount) % FaceCount;
        ShowFace();
        // The press on the arrow has taken the caret.
        NameField.Focus();
    }

    private void ShowFace() => Object.Require("Window/face").Require<ImageView>().Sprite = $"neighbour-{face + 1}";

    private static string PictureOf(Person person) => PictureCatalog.Exists(person.Picture) ? person.Picture : "avatar";

    /// <param name="person">Who logs in; none: the player changed their mind.</param>
    /// <param name="isSame">Whether they are the one who plays here; none if that was not asked.</param>
    private void End(Person? person, bool? isSame = null)
    {
        var (tellPerson, tellAnswer) = (end, told);
        (end, told) = (null, null);
        // Only what was answered is seen to go.
        if (Object.Require("join").ActiveSelf || Object.Require("anew").ActiveSelf) Object.ShowPart("Window", false);
        Leave();
        if (tellPerson is not null) FacebookManager.Instance.NoteWhoLogsIn(isSomebodyElse: isSame == false);
        tellPerson?.Invoke(person);
        tellAnswer?.Invoke(isSame);
    }
}
