using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A button of the map with which players can rate the game. It goes when it is tapped, whether they then do so or not,
/// but stays if there is no network. The developer panel shows it.
/// </summary>
public sealed class MapRatingButton : Component
{
    public SceneObject? Button;

    internal void Show(bool isShown)
    {
        if (Button != null)
            Button.SetActive(isShown);
    }

    public void OnRateUsButtonPressed() => this.Tap(button: null, nameof(OpenRatingPage));

    public void OpenRatingPage()
    {
        if (!MapTaps.RequireInternet())
            return;
        PlayerFeedback.RequestRating();
        RatingManager.MarkRated();
        Show(false);
    }
}
