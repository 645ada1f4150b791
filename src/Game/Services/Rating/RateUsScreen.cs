using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks a player who likes the game to rate it, and opens the page of the store for that.</summary>
public sealed class RateUsScreen : RatingWindow
{
    private bool hasRated;

    public void OnRateUsButtonPressed(Button button) =>
        TryPress(button, nameof(RateAndClose), GameUIController.LongTapDelay);

    public void RateAndClose()
    {
        hasRated = true;
        OpenStore();
        // By then the store's page covers the game. Without a page, the question for stars stops the game's time, and
        // this window closes after it.
        CallLater(nameof(CloseWindow), GameUIController.LongTapDelay);
    }

    public void OnNoThanksButtonPressed(Button button)
    {
        if (TryPress(button, nameof(CloseWindow), GameUIController.LongTapDelay))
            RatingAnswers.RecordRefusal();
    }

    public override void OnClosed() => RatingManager.Instance.OnRateUsResult(hasRated);
}
