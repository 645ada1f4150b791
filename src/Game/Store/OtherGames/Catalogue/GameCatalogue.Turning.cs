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

    private const float DefaultSecondsPerPage = 6;

    private float secondsPerPage;

    /// <summary>The remote configuration has the time as a text, such as "6.5".</summary>
    private static float ReadSecondsPerPage()
    {
        var text = FirebaseController.Instance.Config.SecondsPerGamePage;
        var isNumber = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds);
        var isSensible = isNumber && seconds is > 0 and < 3600;
        return isSensible ? seconds : DefaultSecondsPerPage;
    }

    // ---- By the player ----

    /// <param name="distance">How far the finger has gone to the right, in pixels of the window.</param>
    private void OnSwipe(float distance)
    {
        if (distance > ShortestSwipe)
            ShowPreviousPage();
        else if (distance < -ShortestSwipe)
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
        var section = openSection;
        var view = ViewOf(section);
        var page = view.Page + pages;
        var hasPage = page >= 0 && page < view.Pages;
        if (!hasPage || view.IsReturning)
            return;
        StopTimer(section);
        view.Turn(page, TurnTime, () => EndTurn(section));
    }

    private void EndTurn(CatalogueSection section)
    {
        MarkPage(section);
        RestartTimer(section);
    }

    /// <summary>Shows by dots which page is open, and by arrows whether there is one before and after it.</summary>
    private void MarkPage(CatalogueSection section)
    {
        foreach (var view in section.Views.Values)
        {
            view.MarkDots(CurrentDot, OtherDot);
            view.MarkArrows(OpenArrow, ShutArrow);
        }
    }

    // ---- By themselves ----

    private void RestartTimer(CatalogueSection section)
    {
        StopTimer(section);
        if (Object.ActiveInTree)
            section.PageTimer = StartRoutine(TurnWhenTimeIsUp(section));
    }

    private static void StopTimer(CatalogueSection section)
    {
        section.PageTimer?.Stop();
        section.PageTimer = null;
    }

    private IEnumerator<Wait> TurnWhenTimeIsUp(CatalogueSection section)
    {
        yield return Wait.Seconds(secondsPerPage);
        var view = ViewOf(section);
        if (view.Pages < 2)
            yield break;
        var turnTime = CurrentLayout == Portrait ? UprightTurnTime : TurnTime;
        view.TurnByItself(turnTime, () => EndTurn(section));
    }
}
