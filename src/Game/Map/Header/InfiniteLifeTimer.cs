using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>In the map's header: shows how long no life is lost, in place of the count of lives.</summary>
public sealed class InfiniteLifeTimer : Component
{
    public TextView? RemainingTimeText;
    public SceneObject? InfiniteIcon,
        TimerBar;

    /// <summary>Parts that are shown while lives are counted.</summary>
    public SceneObject? LivesCount,
        LivesBackground,
        PlusButton,
        FullText;

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChanged += OnLocaleChanged;
        Restart();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChanged -= OnLocaleChanged;

    protected override void OnPause(bool paused)
    {
        if (paused)
            StopRoutine(nameof(RunTimer));
        else
            Restart();
    }

    private void OnLocaleChanged(Locale locale) => Restart();

    /// <summary>Restarts the timer of the map, if that is shown. When it is shown again, the timer restarts by
    /// itself.</summary>
    internal static void RestartOnMap()
    {
        var button = Stage.Current.Find("EpisodeScreen/SafeArea/Top-Panel/life-button-panel/btn-life");
        if (button != null)
            button.Require<InfiniteLifeTimer>().Restart();
    }

    /// <summary>To be called whenever the player has got time without losing lives, or has lost it.</summary>
    public void Restart()
    {
        if (HiddenRewards.AreHidden)
            return;
        StopRoutine(nameof(RunTimer));
        if (Object.ActiveInTree)
            StartRoutine(nameof(RunTimer));
    }

    public IEnumerator<Wait> RunTimer()
    {
        // The map wakes before the controller that knows how much is left.
        while (LifeController.Instance == null)
        {
            ShowInfinite(false);
            yield return Wait.Seconds(0.1f);
        }

        // Seconds for which no life is lost; 0 or less while lives are counted.
        var secondsLeft = InfiniteLives.CheckTimeLeft();
        if (secondsLeft > 0)
            ShowInfinite(true);
        while (secondsLeft > 0)
        {
            ShowTimeLeft(TimeSpan.FromSeconds(secondsLeft));
            yield return Wait.Seconds(1);
            secondsLeft = InfiniteLives.CheckTimeLeft();
        }

        // If lives were counted all the time, this changes nothing.
        InfiniteLives.End();
        ShowInfinite(false);
        if (Object.Parent is { } header && header.Get<LifePanel>() is { } panel)
            panel.RefreshText();
    }

    private void ShowTimeLeft(TimeSpan time)
    {
        // A box that is still shut may have made the time longer: the header must not tell.
        if (RemainingTimeText != null && !HiddenRewards.AreHidden)
            RemainingTimeText.Text = $"{(int)time.TotalHours:D2}:{time.Minutes:D2}:{time.Seconds:D2}";
    }

    private void ShowInfinite(bool isInfinite)
    {
        if (RemainingTimeText != null)
            RemainingTimeText.Object.SetActive(isInfinite);
        foreach (var part in (ReadOnlySpan<SceneObject?>)[InfiniteIcon, TimerBar])
            if (part != null)
                part.SetActive(isInfinite);
        foreach (var part in (ReadOnlySpan<SceneObject?>)[LivesCount, LivesBackground, PlusButton, FullText])
            if (part != null)
                part.SetActive(!isInfinite);
    }
}
