using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player likes the game. <see cref="RateUsScreen"/> later asks those who do to rate it.
/// </summary>
public sealed class LoveOurGame : RatingWindow
{
    /// <summary>False also for players who close the window without an answer.</summary>
    private bool likesGame;

    public void OnLikeButtonPressed(Button button) => Answer(button, true);

    public void OnDislikeButtonPressed(Button button) => Answer(button, false);

    public override void OnClosed() => RatingManager.Instance.OnLoveOurGamePopupResult(likesGame);

    private void Answer(Button button, bool isLiked)
    {
        if (TryPress(button, nameof(CloseWindow), Constants.TapDelay))
            likesGame = isLiked;
    }
}
