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
    private IReadOnlyList<KnownPerson> known = [];
    private KnownPerson? asked;
    private Person? newcomer;
    private int face;

    /// <summary>Somebody has logged in on this device before: another login changes whose road it shows.</summary>
    private static bool HasOwner => FacebookManager.instance.MeId != FacebookManager.DefaultId;

    /// <summary>A person without a number is a new one; none: the player changed their mind.</summary>
    internal static void Open(IReadOnlyList<KnownPerson> known, Action<Person?> end)
    {
        var window = Make<LogInWindow>("LogIn");
        (window.known, window.end) = (known, end);
        window.Show();
    }

    protected override void OnCreate()
    {
        face = (int)(Clock.Utc.Ticks / TimeSpan.TicksPerSecond % FaceCount);
        ShowFace();
        // The name that the player has chosen for the tournaments.
        if (!HasOwner && UserProfile.instance != null && LeagueManager.HasOwnName) Object.Require("Window/input-name").Require<InputField>().Text = UserProfile.instance.GetUserName(false);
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
        if (People.CleanName(Object.Require("Window/input-name").Require<InputField>().Text) is not { } clean)
        {
            Object.Require("Window/input-name").DoPunchScale(new System.Numerics.Vector3(0.1f, 0.1f, 0), 0.4f).SetUpdate(ignoreTimeScale: true);
            return;
        }

        newcomer = new Person("", clean, $"neighbour-{face + 1}");
        // Who types their old name means themselves.
        var same = known.Where(one => one.Person.Name.Equals(clean, StringComparison.CurrentCultureIgnoreCase));
        // Of two with one name, the one who played here last.
        if (same.OrderByDescending(one => one.Person.Id == FacebookManager.instance.MeId).ThenByDescending(one => one.Level).FirstOrDefault() is { } likely) Ask(likely);
        else Welcome();
    }

    public void OnKnown(Button button)
    {
        newcomer = null;
        if (known.FirstOrDefault(one => one.Person.Id == button.Object.Name) is not { } chosen) return;
        if (chosen.Person.Id == FacebookManager.instance.MeId) End(chosen.Person);
        else Ask(chosen);
    }

    /// <summary>Nobody loses their road unasked: on a device that has been played on, a new player begins anew.</summary>
    private void Welcome()
    {
        if (!HasOwner)
        {
            End(newcomer);
            return;
        }

        var notice = Object.Require("anew");
        notice.Require("Window/img-face").Require<ImageView>().Sprite = newcomer!.Picture;
        notice.SetActive(true);
        Open(notice);
    }

    public void OnBeginAnew() => End(newcomer);

    public void OnStay() => Object.Require("anew").SetActive(false);

    private void Ask(KnownPerson person)
    {
        asked = person;
        var question = Object.Require("join");
        question.Require("Window/img-face").Require<ImageView>().Sprite = PictureOf(asked.Person);
        var words = HasOwner ? asked.Person.Id == FacebookManager.instance.MeId ? "txt_joinOwn" : "txt_joinOther"
            : DataBaseManager.IsOfMailAccount ? "txt_joinOtherMail"
            : asked.Level > 0 ? "txt_joinText" : "txt_joinTextNew";
        var text = LocaleManager.instance.GetFormattedTextFromID(words, new TextFormation("###", asked.Person.Name));
        question.Require("Window/txt-join").Require<TextView>().Text = text.Replace("##", Math.Max(asked.Level, 1).ToString(), StringComparison.Ordinal);
        question.SetActive(true);
        Open(question);
    }

    public void OnMe() => End(asked?.Person);

    public void OnNotMe()
    {
        Object.Require("join").SetActive(false);
        if (newcomer is not null) Welcome();
    }

    public override void OnClose()
    {
        if (Object.Require("anew").ActiveSelf) OnStay();
        else if (Object.Require("join").ActiveSelf) Object.Require("join").SetActive(false);
        else End(null);
    }

    private void Turn(int by)
    {
        face = (face + by + FaceCount) % FaceCount;
        ShowFace();
    }

    private void ShowFace() => Object.Require("Window/face").Require<ImageView>().Sprite = $"neighbour-{face + 1}";

    private static string PictureOf(Person person) => PictureCatalog.Exists(person.Picture) ? person.Picture : "avatar";

    private void End(Person? person)
    {
        var told = end;
        end = null;
        Destroy(Object);
        told?.Invoke(person);
    }
}
