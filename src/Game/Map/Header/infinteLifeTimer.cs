/*
 * Swaps the parts of the header between a countdown and the count of lives. Enabling, a change of
 * locale and the end of a pause all lead to OnInfiteTimeStart, which starts the routine StartTimer
 * afresh. That routine waits for LifeController, rewrites the time each second, and at zero puts
 * the count back and has the LifePanel on the parent object refresh.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The time in which no life is lost takes the place of the count.</summary>
public sealed class infinteLifeTimer : Component
{
    public TextView? InfinteLifeTime;
    public SceneObject? InfinteIcon, Timerbar;

    /// <summary>What is shown otherwise.</summary>
    public SceneObject? LivesCount, LivesBgPanel, PlusBtn, FullText;

    /// <summary>Seconds left.</summary>
    public float Difference;

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        OnInfiteTimeStart();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;

    protected override void OnPause(bool paused) => CallFromPause(paused);

    public void CallFromPause(bool IsPaused)
    {
        if (IsPaused) StopRoutine(nameof(StartTimer));
        else OnInfiteTimeStart();
    }

    public void OnLocaleChanged(Locale locale) => OnInfiteTimeStart();

    /// <summary>
    /// While OpeningBox is shut this does nothing, so a routine that already runs goes on.
    /// Otherwise the old one is stopped first, or two would write the text side by side.
    /// </summary>
    public void OnInfiteTimeStart()
    {
        if (OpeningBox.IsShut) return;
        StopRoutine(nameof(StartTimer));
        if (Object.ActiveInTree) StartRoutine(nameof(StartTimer));
    }

    public IEnumerator<Wait> StartTimer()
    {
        // The map wakes before the controller that knows how much is left.
        while (LifeController.instance == null)
        {
            ShowInfinite(false);
            yield return Wait.Seconds(0.1f);
        }

        Difference = Rest();
        if (Difference > 0) ShowInfinite(true);
        while (Difference > 0)
        {
            var time = TimeSpan.FromSeconds(Difference);
            // TotalHours keeps days in the hours: 93784 seconds give 26:03:04.
            if (InfinteLifeTime != null && !OpeningBox.IsShut) InfinteLifeTime.Text = $"{(int)time.TotalHours:D2}:{time.Minutes:D2}:{time.Seconds:D2}";
            yield return Wait.Seconds(1);
            // Asked anew rather than counted down, so a changed rest shows at the next tick.
            Difference = Rest();
        }

        // Also reached at once if no time was left at the start.
        Settings.SetText(InfiniteLives.State, InfiniteLives.Ended);
        ShowInfinite(false);
        if (Object.Parent is { } header && header.Get<LifePanel>() is { } panel) panel.callonLocalchange();
    }

    /// <summary>
    /// Needs the controller, for which StartTimer waits before its first call.
    /// </summary>
    private static float Rest() => LifeController.instance!.CheckForInfiniteEnergyTimer();

    private void ShowInfinite(bool isInfinite)
    {
        if (InfinteLifeTime != null) InfinteLifeTime.Object.SetActive(isInfinite);
        foreach (var part in (ReadOnlySpan<SceneObject?>)[InfinteIcon, Timerbar])
            if (part != null) part.SetActive(isInfinite);
        foreach (var part in (ReadOnlySpan<SceneObject?>)[LivesCount, LivesBgPanel, PlusBtn, FullText])
            if (part != null) part.SetActive(!isInfinite);
    }
}
