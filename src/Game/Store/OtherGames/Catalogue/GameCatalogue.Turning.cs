using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The player turns the pages of a catalogue of other games by a swipe or by an arrow. <see cref="CatalogueSection"/>
/// does the rest, and turns them by itself when the player does nothing.
/// </summary>
public sealed partial class GameCatalogue
{
    /// <summary>In pixels of the window.</summary>
    private const float ShortestSwipe = 75;

    private const float DefaultSecondsPerPage = 6;

    /// <summary>How long a page stays open before the next one comes by itself.</summary>
    internal float SecondsPerPage { get; private set; } = DefaultSecondsPerPage;

    /// <summary>The remote configuration has the time as a text, such as "6.5".</summary>
    private static float ReadSecondsPerPage()
    {
        var text = FirebaseController.Instance.Config.SecondsPerGamePage;
        var isNumber = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds);
        var isSensible = isNumber && seconds is > 0 and < 3600;
        return isSensible ? seconds : DefaultSecondsPerPage;
    }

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
