namespace Pelloria.Game;

/// <summary>
/// Tells the player who has won the last level that more levels will come. Then the map goes on with the last episode
/// that exists.
/// </summary>
public sealed class ComingSoon : MapNotice
{
    protected override void OnDisable()
    {
        if (MapController.Instance != null && ScreenStack.HasInstance)
            MapController.Instance.State.ShowEpisode(UserProfile.Instance.Episodes.LastNumber);
    }
}
