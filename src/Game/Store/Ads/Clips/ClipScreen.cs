using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows an advertising clip over the whole window. A clip with a reward runs 15 s, and a player who wants to stop
/// earlier is asked whether to give up the reward. A clip between two levels may be closed after 5 s.
/// </summary>
public sealed class ClipScreen : ServiceWindow
{
    public const float Length = ClipScript.Length,
        ClosableAfter = 5;

    /// <summary>Seconds for which a clip with a reward stays at its end, until it closes by itself.</summary>
    private const float Farewell = 6;

    /// <summary>Settings key: counts the clips that were shown, and so tells whose turn it is.</summary>
    private const string NextKey = "NextClip";

    private readonly TaskCompletionSource<AdEnd> end = new();
    private AdKind kind;
    private ClipFilm film = null!;

    /// <summary>Seconds of the clip that the player has seen.</summary>
    private float time;

    /// <summary>The number in the countdown; -1 before there is one.</summary>
    private int shownSeconds = -1;

    private bool IsRewarded => kind == AdKind.Rewarded;

    /// <summary>Asks whether the player really wants to stop watching.</summary>
    private SceneObject Question => Object.Require("question");

    public bool IsAsking => Question.ActiveSelf;

    /// <summary>Seconds after which the clip pays, or may be closed.</summary>
    private float SecondsToWatch => IsRewarded ? Length : ClosableAfter;

    /// <returns>Is done when the clip has been closed.</returns>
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
        // Each clip is shown once before any comes again, also if the game is closed in between.
        var all = ClipFilm.Names;
        var next = Settings.GetInt(NextKey) % all.Count;
        Settings.SetInt(NextKey, next + 1);
        film.Open(ClipFilm.Load(all[next]));
        Object.Require("btn-close").SetActive(IsRewarded);
        if (AudioManager.IsMusicOn)
            Object.Require<SoundSource>().Play();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsAsking)
            return;
        var before = time;
        time += Clock.RealStep;
        film.Position = time;
        Object.Require("bar-back/bar").Require<ImageView>().FillAmount = Math.Min(time / Length, 1);
        ShowSecondsLeft();
        if (before < SecondsToWatch && time >= SecondsToWatch)
            ShowThatItMayBeClosed();
        if (time >= Length + (IsRewarded ? Farewell : 0))
            End();
    }

    public override void OnClose()
    {
        if (time >= SecondsToWatch)
        {
            End();
        }
        else if (IsAsking)
        {
            OnStay();
        }
        else if (IsRewarded)
        {
            Question.SetActive(true);
            Open(Question);
        }
    }

    public void OnStay() => Question.SetActive(false);

    public void OnLeave() => End();

    private void ShowThatItMayBeClosed()
    {
        Object.Require("btn-close").SetActive(true);
        Object.ShowPart("badge", IsRewarded);
        Object.ShowPart("done", IsRewarded);
        if (IsRewarded)
            SetText("badge/txt-left", LocaleManager.Instance.GetText("txt_clipEarned"));
    }

    private void ShowSecondsLeft()
    {
        var left = (int)MathF.Ceiling(SecondsToWatch - time);
        if (left <= 0 || left == shownSeconds)
            return;
        shownSeconds = left;
        var id = IsRewarded ? "txt_clipLeft" : "txt_clipMayClose";
        SetText(
            "badge/txt-left",
            LocaleManager.Instance.GetFormattedText(id, new TextPlaceholder("###", left.ToString()))
        );
    }

    private void End()
    {
        var earned = IsRewarded && time >= Length;
        Destroy(Object);
        // Only now the player sees what lies below, and a tap that was meant for the clip must not hit it.
        if (kind == AdKind.BetweenLevels)
            InputController.Instance.IgnoreStrayTaps();
        end.TrySetResult(earned ? AdEnd.Earned : AdEnd.Closed);
    }
}
