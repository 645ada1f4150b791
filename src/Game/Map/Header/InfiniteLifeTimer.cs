using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time in which no life is lost takes the place of the count.</summary>
public sealed class InfiniteLifeTimer : Component
{
    public TextView? RemainingTimeText;
    public SceneObject? InfiniteIcon, TimerBar;

    /// <summary>What is shown otherwise.</summary>
    public SceneObject? LivesCount, LivesBackground, PlusButton, FullText;

    /// <summary>Seconds left.</summary>
    public float SecondsLeft;

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        Restart();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    protected override void OnPause(bool paused) => OnPauseChanged(paused);

    public void OnPauseChanged(bool isPaused)
    {
        if (isPaused) StopRoutine(nameof(RunTimer));
        else Restart();
    }

    public void OnLocaleChanged(Locale locale) => Restart();

    public void Restart()
    {
        if (OpeningBox.AreRewardsHidden) return;
        StopRoutine(nameof(RunTimer));
        if (Object.ActiveInTree) StartRoutine(nameof(RunTimer));
    }

    public IEnumerator<Wait> RunTimer()
    {
        // The map wakes before the controller that knows how much is left.
        while (LifeController.Instance == null)
        {
            ShowInfinite(false);
            yield return Wait.Seconds(0.1f);
        }

        SecondsLeft = Rest();
        if (SecondsLeft > 0) ShowInfinite(true);
        while (SecondsLeft > 0)
        {
            var time = TimeSpan.FromSeconds(SecondsLeft);
            if (RemainingTimeText != null && !OpeningBox.AreRewardsHidden) RemainingTimeText.Text = $"{(int)time.TotalHours:D2}:{time.Minutes:D2}:{time.Seconds:D2}";
            yield return Wait.Seconds(1);
            SecondsLeft = Rest();
        }

        Settings.SetText(InfiniteLives.StateKey, InfiniteLives.Ended);
        ShowInfinite(false);
        if (Object.Parent is { } header && header.Get<LifePanel>() is { } panel) panel.RefreshText();
    }

    private static float Rest() => LifeController.Instance!.GetInfiniteLivesTimeLeft();

    private void ShowInfinite(bool isInfinite)
    {
        if (RemainingTimeText != null) RemainingTimeText.Object.SetActive(isInfinite);
        foreach (var part in (ReadOnlySpan<SceneObject?>)[InfiniteIcon, TimerBar])
            if (part != null) part.SetActive(isInfinite);
        foreach (var part in (ReadOnlySpan<SceneObject?>)[LivesCount, LivesBackground, PlusButton, FullText])
            if (part != null) part.SetActive(!isInfinite);
    }
}
