using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Covers everything while a screen is made ready. No input meanwhile.</summary>
public abstract class LoadingOverlay : Component
{
    /// <summary>Until it covers all, if it fades in.</summary>
    internal const float Appear = 0.15f;

    private const float Vanish = 0.25f, Rest = 0.5f;

    /// <summary>The levels of a tournament are shown, which has pictures of its own.</summary>
    protected static bool IsTournament => !LevelScreen.IsOrdinaryLevel;

    protected static bool IsFive => LevelTournamentManager.Instance.CurrentTournament.TournamentType == TournamentType.Level_5;

    protected GroupAlpha Group => Object.GetOrAdd<GroupAlpha>();

    private IDisposable? cover;

    protected override void OnEnable() => cover = InputController.Instance.Overlays.For("loading");

    protected override void OnDisable() => cover?.Dispose();

    public void FadeInLoadScreen(bool fades)
    {
        StopRoutine(nameof(FadeAndHide));
        Tween.Stop(Object);
        Group.Alpha = fades ? 0 : 1;
        if (fades) Group.DoFade(1, Appear).SetEase(Ease.Linear);
    }

    public void FadeOutLoadScreen() => StartRoutine(nameof(FadeAndHide));

    public IEnumerator<Wait> FadeAndHide()
    {
        Tween.Stop(Object);
        Group.DoFade(0, Vanish).SetEase(Ease.Linear);
        yield return Wait.Seconds(Rest);
        Object.SetActive(false);
    }
}
