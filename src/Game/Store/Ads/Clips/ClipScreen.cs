using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows a clip over the whole window. One with a reward runs 15 s, and whoever stops earlier is asked first; one between
/// levels may be closed after 5 s.
/// </summary>
public sealed class ClipScreen : ServiceWindow
{
    public const float Length = ClipScript.Length, ClosableAfter = 5;

    private const float Farewell = 6;

    private const string NextKey = "NextClip";

    private readonly TaskCompletionSource<AdEnd> end = new();
    private AdKind kind;
    private ClipFilm film = null!;
    private float time;
    private int shownSeconds = -1;

    private SceneObject Question => Object.Require("question");

    /// <summary>Whether the player really wants to stop watching.</summary>
    public bool IsAsking => Question.ActiveSelf;

    private float Wanted => kind == AdKind.Rewarded ? Length : ClosableAfter;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<AdEnd> Play(AdKind kind)
    {
        var window = Make<ClipScreen>("Clip");
        window.kind = kind;
        window.Show();
        return window.end.Task;
    }

    protected override void OnCreate()
    {
        film = Object.Require("film").Require<ClipFilm>();
        // One after the other, also from evening to evening: none comes again before all have been shown.
        var all = ClipFilm.Names;
        var next = Settings.GetInt(NextKey) % all.Count;
        Settings.SetInt(NextKey, next + 1);
        film.Open(ClipFilm.Load(all[next]));
        Object.Require("btn-close").SetActive(kind == AdKind.Rewarded);
        if (AudioManager.IsMusicOn) Object.Require<SoundSource>().Play();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsAsking) return;
        var before = time;
        time += Clock.RealStep;
        film.Position = time;
        Object.Require("bar-back/bar").Require<ImageView>().FillAmount = Math.Min(time / Length, 1);
        ShowSecondsLeft();
        if (before < Wanted && time >= Wanted) Reach();
        if (time >= Length + (kind == AdKind.Rewarded ? Farewell : 0)) End();
    }

    public override void OnClose()
    {
        if (time >= Wanted)
        {
            End();
        }
        else if (IsAsking)
        {
            OnStay();
        }
        else if (kind == AdKind.Rewarded)
        {
            Question.SetActive(true);
            Open(Question);
        }
    }

    public void OnStay() => Question.SetActive(false);

    public void OnLeave() => End();

    private void Reach()
    {
        Object.Require("btn-close").SetActive(true);
        var pays = kind == AdKind.Rewarded;
        Object.ShowPart("badge", pays);
        Object.ShowPart("done", pays);
        if (!pays) return;
        SetText("badge/txt-left", LocaleManager.Instance.GetText("txt_clipEarned"));
    }

    private void ShowSecondsLeft()
    {
        var left = (int)MathF.Ceiling(Wanted - time);
        if (left <= 0 || left == shownSeconds) return;
        shownSeconds = left;
        var id = kind == AdKind.Rewarded ? "txt_clipLeft" : "txt_clipMayClose";
        SetText("badge/txt-left", LocaleManager.Instance.GetFormattedText(id, new TextPlaceholder("###", left.ToString())));
    }

    private void End()
    {
        var earned = kind == AdKind.Rewarded && time >= Length;
        Destroy(Object);
        // Only now the player sees what lies below.
        if (kind == AdKind.BetweenLevels) InputController.Instance.IgnoreStrayTaps();
        end.TrySetResult(earned ? AdEnd.Earned : AdEnd.Closed);
    }
}
