using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The pages of a catalogue of other games turn by a swipe, by an arrow, and, when the player does nothing, by
/// themselves.
/// </summary>
public sealed partial class GameCatalogue
{
    private const float TurnTime = 0.3f,
        UprightTurnTime = 0.4f;

    /// <summary>In pixels of the window.</summary>
    private const float ShortestSwipe = 75;

    /// <summary>What turns the next page of a section when its time has come.</summary>
    private readonly Dictionary<Section, Routine> timers = [];

    private float secondsPerPage;

    /// <summary>
    /// The configuration has it as a text: "6.5". Anything that is no sensible time counts as six seconds.
    /// </summary>
    private static float ReadSecondsPerPage()
    {
        var text = FirebaseController.Instance.Config.SecondsPerGamePage;
        return
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds)
            && seconds is > 0 and < 3600
            ? seconds
            : 6;
    }

    // ---- By the player ----

    /// <param name="way">How far the finger has gone to the right, in pixels of the window.</param>
    private void OnSwipe(float way)
    {
        if (way > ShortestSwipe)
            ShowPreviousPage();
        else if (way < -ShortestSwipe)
            ShowNextPage();
    }

    public void OnNextClick() => TapArrow(nameof(ShowNextPage));

    public void OnPreviousClick() => TapArrow(nameof(ShowPreviousPage));

    private void TapArrow(string action)
    {
        if (OtherGameTaps.TryTap())
            CallLater(action, TapDelay);
    }

    private void ShowNextPage() => TurnBy(1);

    private void ShowPreviousPage() => TurnBy(-1);

    private void TurnBy(int pages)
    {
        var section = shown;
        var view = ViewOf(section);
        var page = view.Page + pages;
        if (view.IsReturning || page < 0 || page >= view.Pages)
            return;
        StopTimer(section);
        view.Turn(page, TurnTime, () => EndTurn(section));
    }

    private void EndTurn(Section section)
    {
        MarkPage(section);
        RestartTimer(section);
    }

    /// <summary>Shows by dots and arrows which page it is, and whether there is one before and after.</summary>
    private void MarkPage(Section section)
    {
        foreach (var view in section.Views.Values)
        {
            view.MarkDots(CurrentDot, OtherDot);
            view.MarkArrows(OpenArrow, ShutArrow);
        }
    }

    // ---- By themselves ----

    private void RestartTimer(Section section)
    {
        StopTimer(section);
        if (Object.ActiveInTree)
            timers[section] = StartRoutine(TurnWhenTimeIsUp(section));
    }

    private void StopTimer(Section section)
    {
        if (timers.Remove(section, out var timer))
            timer.Stop();
    }

    private IEnumerator<Wait> TurnWhenTimeIsUp(Section section)
    {
        yield return Wait.Seconds(secondsPerPage);
        if (ViewOf(section).Pages < 2)
            yield break;
        ViewOf(section).TurnByItself(CurrentLayout == Portrait ? UprightTurnTime : TurnTime, () => EndTurn(section));
    }
}
