namespace Pelloria.Game;

/// <summary>
/// Invites the player to log in to the friends' network after a won level. The window of that level has shut the input
/// until this one opens.
/// </summary>
public sealed class FacebookLoginAfterLevel : FacebookLoginOffer
{
    protected override void OnStart() => InputController.Instance.DisableInputFor(InputController.StrayTapPause);

    /// <summary>Without the report of the other invitation.</summary>
    protected override void OnDisable() { }
}
