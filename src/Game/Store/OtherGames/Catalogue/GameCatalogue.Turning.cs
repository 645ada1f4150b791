using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Pages turn by a swipe, by an arrow, and by themselves.</summary>
public sealed partial class GameCatalogue
{
    private const float LeastSwipe = 75, StepTime = 0.3f, UprightTime = 0.4f, WideTime = 0.3f;

    private readonly Dictionary<Section, Routine> timers = [];

    /// <summary>Seconds between two pages.</summary>
    public float SecondsPerPage { get; private set; }

    /// <param name="way">Window pixels; to the right is back.</param>
    private void OnSwipe(float way)
    {
        if (way > LeastSwipe) ShowPreviousPage();
        else if (way < -LeastSwipe) ShowNextPage();
    }

    public void OnNextClick() => TapArrow(nameof(ShowNextPage));

    public void OnPreviousClick() => TapArrow(nameof(ShowPreviousPage));

    private void TapArrow(string step)
    {
        if (OtherGameTaps.TryTap()) CallLater(step, TapDelay);
    }

    public void ShowNextPage() => Step(1);

    public void ShowPreviousPage() => Step(-1);

    private void Step(int way)
    {
        var section = Shown;
        var view = section.Views[CurrentOrientation];
        if (view.IsReturning || view.Page + way < 0 || view.Page + way >= view.Pages) return;
        StopTimer(section);
        view.Turn(view.Page + way, StepTime, () =>
        {
            Mark(section);
            RestartTimer(section);
        });
    }

    private void Mark(Section section, bool withArrows = true)
    {
        foreach (var view in section.Views.Values)
        {
            view.MarkDots(CurrentDot, OtherDot);
            if (withArrows) view.MarkArrows(OpenArrow, ShutArrow);
        }
    }

    // ---- By themselves ----

    private void RestartTimer(Section section)
    {
        StopTimer(section);
        if (Object.ActiveInTree) timers[section] = StartRoutine(TurnPages(section));
    }

    private void StopTimer(Section section)
    {
        if (timers.Remove(section, out var timer)) timer.Stop();
    }

    private void StopTimers()
    {
        StopTimer(everybody);
        StopTimer(kids);
    }

    private IEnumerator<Wait> TurnPages(Section section)
    {
        yield return Wait.Seconds(SecondsPerPage);
        var view = section.Views[CurrentOrientation];
        if (view.Pages < 2) yield break;
        view.TurnByItself(CurrentOrientation == Portrait ? UprightTime : WideTime, () =>
        {
            Mark(section, Manner.ArrowsFollow);
            RestartTimer(section);
        });
    }
}
