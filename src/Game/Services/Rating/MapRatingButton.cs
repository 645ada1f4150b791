using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The map's button that asks players to rate the game.</summary>
public sealed class MapRatingButton : Component
{
    public SceneObject? Button;

    /// <summary>
    /// Shown to those who have come back at least once and have not answered yet. Nothing in this edition calls it.
    /// </summary>
    public void Refresh()
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        Show(isOnRoad && Settings.GetInt(SessionManager.CountKey) >= 1 && !RatingManager.IsRated);
    }

    internal void Show(bool isShown)
    {
        if (Button != null)
            Button.SetActive(isShown);
    }

    public void OnRateUsButtonPressed() => this.TapOnMap(button: null, nameof(OpenRatingPage));

    public void OpenRatingPage()
    {
        if (!MapTaps.RequireInternet())
            return;
        PlayerFeedback.AskForRating();
        RatingManager.NoteRated();
        Show(false);
    }
}
