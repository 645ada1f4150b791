namespace Pelloria.Game;

/// <summary>
/// The same invitation after a won level. The window of that level has shut the input until this one opens.
/// </summary>
public sealed class FacebookLoginAfterLevel : FacebookLoginOffer
{
    protected override void OnStart() => InputController.Instance.DisableInputFor(InputController.StrayTapPause);

    /// <summary>Not reported, unlike the other one.</summary>
    protected override void OnDisable() { }
}
