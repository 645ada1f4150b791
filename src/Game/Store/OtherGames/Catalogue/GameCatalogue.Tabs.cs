using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player changes between the two tabs of a catalogue of other games, and turns the pages of the open one by a
/// swipe or by an arrow.
/// </summary>
public sealed partial class GameCatalogue
{
    /// <summary>Seconds between a tap on a tab and the change to its section.</summary>
    private const float TabDelay = 0.1f;

    /// <summary>In pixels of the window.</summary>
    private const float ShortestSwipe = 75;

    // ---- Tabs ----

    public void OnEverybodyButtonClick() => TapTab(everybody);

    public void OnKidsButtonClick() => TapTab(kids);

    private void TapTab(CatalogueSection section)
    {
        if (!OtherGameTaps.TryTap())
            return;
        openSection = section;
        Settings.SetText(CatalogueKeys.Tab, section.Name);
        CallLater(nameof(ShowTab), TabDelay);
        CallLater(nameof(PlaceFrame), FrameDelay);
        if (section != kids)
            return;
        Settings.SetInt(CatalogueKeys.KidsTabOpened, 1);
        head.HideBadge();
    }

    private void ShowTab()
    {
        foreach (var section in Sections)
        {
            section.StopTimer();
            var isOpen = section == openSection;
            layouts.ForEach(layout => layout.ShowPart(section.Name, isOpen));
            head.MarkTab(section.Name, isOpen);
        }

        openSection.RestartTimer();
        if (openSection.ChosenGame is { Length: > 0 } gameId)
            ShowGame(gameId);
        openSection.MarkPage();
    }

    // ---- Pages ----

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

    private void ShowNextPage() => openSection.TurnBy(1);

    private void ShowPreviousPage() => openSection.TurnBy(-1);
}
