using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Covers everything while a screen is made ready, and keeps the player from pressing anything meanwhile.
/// </summary>
public abstract class LoadingOverlay : Component
{
    /// <summary>Seconds until the screen covers everything, if it fades in.</summary>
    internal const float FadeInTime = 0.15f;

    internal const float FadeOutTime = 0.25f;

    /// <summary>Seconds from the beginning of the fade-out until the object is hidden.</summary>
    private const float HideDelay = FadeOutTime + 0.25f;

    /// <summary>The next level belongs to a tournament of five or ten levels, which has pictures of its own.</summary>
    protected static bool IsTournament => !LevelScreen.IsOrdinaryLevel;

    protected static bool IsFiveLevelTournament =>
        IsTournament && LevelTournamentManager.Instance.CurrentTournament.HasFiveLevels;

    protected static bool IsTenLevelTournament => IsTournament && !IsFiveLevelTournament;

    protected GroupAlpha Group => Object.GetOrAdd<GroupAlpha>();

    /// <summary>Shuts the input while the screen is shown.</summary>
    private IDisposable? cover;

    protected override void OnEnable() => cover = InputController.Instance.Overlays.For("loading");

    protected override void OnDisable() => cover?.Dispose();

    /// <param name="fades">Off: it covers everything at once.</param>
    public void FadeInLoadScreen(bool fades)
    {
        // The screen may still be fading out from its last use.
        StopRoutine(nameof(FadeAndHide));
        Tween.Stop(Object);
        Group.Alpha = fades ? 0 : 1;
        if (fades)
            Group.DoFade(1, FadeInTime).SetEase(Ease.Linear);
    }

    public void FadeOutLoadScreen() => StartRoutine(nameof(FadeAndHide));

    public IEnumerator<Wait> FadeAndHide()
    {
        Tween.Stop(Object);
        Group.DoFade(0, FadeOutTime).SetEase(Ease.Linear);
        yield return Wait.Seconds(HideDelay);
        Object.SetActive(false);
    }
}
