/*
 * Draws the player's current face, and their name if there is a text for it. While enabled, it
 * listens to static events that lead to Refresh, which reads face and name anew instead of taking
 * them from the event.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the player's own face, and follows when it changes.</summary>
public sealed class PlayerImage : Component
{
    private const int LettersOfShortName = 7;

    /// <summary>Shows the face. Null for the image of the same object.</summary>
    public ImageView? FaceImage;

    public TextView? NameText;

    /// <summary>Shows only the first letters of a long name.</summary>
    public bool ShortensName;

    protected override void OnEnable()
    {
        AvatarSelection.OnAvatarChanged += Refresh;
        FriendPictures.OnFetched += OnPicture;
        FacebookManager.OnLoginCompleted += OnLoginChanged;
        FacebookManager.OnLogoutCompleted += OnLoginChanged;
        PlayerSwitch.OnSwitched += Refresh;
        // Catches up with changes made while the component was disabled and heard no events.
        Refresh();
    }

    protected override void OnDisable()
    {
        // The events are static: a handler left on them would still be called and would keep this
        // component in memory.
        AvatarSelection.OnAvatarChanged -= Refresh;
        FriendPictures.OnFetched -= OnPicture;
        FacebookManager.OnLoginCompleted -= OnLoginChanged;
        FacebookManager.OnLogoutCompleted -= OnLoginChanged;
        PlayerSwitch.OnSwitched -= Refresh;
    }

    public void Refresh()
    {
        var image = FaceImage != null ? FaceImage : Object.Get<ImageView>();
        if (image != null)
            image.Sprite = Faces.PlayerFace;
        if (NameText == null)
            return;
        var name = PlayerName.ForOthers;
        // "Natalie", with 7 letters, stays whole; "Alexandria" becomes "Alexand..".
        var isTooLong = ShortensName && name.Length > LettersOfShortName;
        NameLabel.WriteName(NameText, isTooLong ? name[..LettersOfShortName] + ".." : name);
    }

    private void OnLoginChanged(bool isDone) => Refresh();

    private void OnPicture(string id)
    {
        // Friends' pictures raise the same event.
        if (id == FacebookManager.Instance.MyId)
            Refresh();
    }
}
