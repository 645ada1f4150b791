using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows an advertising clip over the whole window. A clip with a reward runs to its end, and a player who wants to
/// stop earlier is asked whether to give up the reward. A clip between two levels may soon be closed.
/// </summary>
public sealed class ClipScreen : ServiceWindow
{
    public const float Length = ClipScript.Length,
        ClosableAfter = 5;

    /// <summary>Seconds after which a clip with a reward closes by itself when it has ended.</summary>
    private const float PauseAtEnd = 6;

    /// <summary>Settings key: the number of the next clip in <see cref="ClipFilm.Names"/>.</summary>
    private const string NextKey = "NextClip";

    private readonly TaskCompletionSource<AdResult> completion = new();
    private AdKind kind;
    private ClipFilm film = null!;

    /// <summary>Seconds of the clip that the player has seen.</summary>
    private float time;

    /// <summary>The number that the countdown shows; -1 before there is one.</summary>
    private int shownSeconds = -1;

    private bool IsRewarded => kind == AdKind.Rewarded;

    private SceneObject CloseButton => Object.Require("btn-close");

    /// <summary>Asks whether the player really wants to stop watching.</summary>
    private SceneObject Question => Object.Require("question");

    public bool IsAsking => Question.ActiveSelf;

    /// <summary>Seconds after which the clip pays, or may be closed.</summary>
    private float SecondsToWatch => IsRewarded ? Length : ClosableAfter;

    private bool HasWatchedEnough => time >= SecondsToWatch;

    /// <returns>Completes when the clip has been closed.</returns>
    public static Task<AdResult> Play(AdKind kind)
    {
        var window = Create<ClipScreen>("Clip");
        window.kind = kind;
        // This calls OnCreate, which already asks for the kind.
        window.Show();
        return window.completion.Task;
    }

    protected override void OnCreate()
    {
        film = Object.Require("film").Require<ClipFilm>();
        film.Open(ClipFilm.Load(TakeNextName()));
        CloseButton.SetActive(IsRewarded);
        if (AudioManager.IsMusicOn)
            Object.Require<SoundSource>().Play();
    }

    /// <summary>
    /// All clips take turns. The settings keep the turn, so that no clip comes again too soon after a restart.
    /// </summary>
    private static string TakeNextName()
    {
        var names = ClipFilm.Names;
        var next = Settings.GetInt(NextKey) % names.Count;
        Settings.SetInt(NextKey, next + 1);
        return names[next];
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // The clip stands still while the player decides.
        if (IsAsking)
            return;

        var couldBeClosed = HasWatchedEnough;
        time += Clock.RealStepTime;
        film.ShowAt(time);
        Object.Require("bar-back/bar").Require<ImageView>().FillAmount = Math.Min(time / Length, 1);
        ShowSecondsLeft();
        if (HasWatchedEnough && !couldBeClosed)
            ShowCloseButton();

        var endTime = IsRewarded ? Length + PauseAtEnd : Length;
        if (time >= endTime)
            End();
    }

    /// <summary>
    /// The close button, or the back key. If it is too early for the reward, the first press asks whether to give it
    /// up, and the second one goes on with the clip. A clip between two levels ignores presses that come too early.
    /// </summary>
    public override void OnClose()
    {
        if (HasWatchedEnough)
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
            PlayOpening(Question);
        }
    }

    /// <summary>The player goes on watching.</summary>
    public void OnStay() => Question.SetActive(false);

    /// <summary>The player gives up the reward.</summary>
    public void OnLeave() => End();

    private void ShowCloseButton()
    {
        CloseButton.SetActive(true);
        Object.ShowPart("badge", IsRewarded);
        Object.ShowPart("done", IsRewarded);
        if (IsRewarded)
            SetBadge(LocaleManager.Instance.GetText("txt_clipEarned"));
    }

    private void ShowSecondsLeft()
    {
        var left = (int)MathF.Ceiling(SecondsToWatch - time);
        if (left <= 0 || left == shownSeconds)
            return;
        shownSeconds = left;
        var textId = IsRewarded ? "txt_clipLeft" : "txt_clipMayClose";
        var placeholder = new TextPlaceholder("###", left.ToString());
        SetBadge(LocaleManager.Instance.GetFormattedText(textId, placeholder));
    }

    private void SetBadge(string text) => SetText("badge/txt-left", text);

    private void End()
    {
        var isEarned = IsRewarded && HasWatchedEnough;
        Destroy(Object);
        // A tap that was meant for the clip must not hit the window below, which the player sees only now. A window
        // that has asked for the clip must also stay until it hears of the reward: "Play" would start its level twice.
        InputController.Instance.IgnoreStrayTaps();
        completion.TrySetResult(isEarned ? AdResult.Earned : AdResult.Closed);
    }
}
