using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player likes the game. <see cref="RateUsScreen"/> later asks those who do to rate it.
/// </summary>
public sealed class LoveOurGame : RatingWindow
{
    /// <summary>Whoever closes the window without an answer counts as one who doesn't like the game.</summary>
    private GameOpinion opinion = GameOpinion.Dislikes;

    public void OnLikeButtonPressed(Button button) => Answer(button, GameOpinion.Likes);

    public void OnDislikeButtonPressed(Button button) => Answer(button, GameOpinion.Dislikes);

    public override void OnClosed() => RatingManager.Instance.OnLoveOurGamePopupResult(opinion);

    private void Answer(Button button, GameOpinion answer)
    {
        if (TryPress(button, nameof(CloseWindow), GameUIController.LongTapDelay))
            opinion = answer;
    }
}
