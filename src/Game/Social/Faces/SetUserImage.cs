/*
 * Puts the player's face into an image and their name into an optional text. From OnEnable to
 * OnDisable it is subscribed to static events, and UserAvatarChanged does the drawing from the
 * current state, so repeated calls do no harm.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows the player's own face, and the name beside it, and follows when they change.</summary>
public sealed class SetUserImage : Component
{
    private const int ShortName = 7;

    /// <summary>Unless set, that of the same object.</summary>
    public ImageView? imgUser;

    public TextView? txtUserName;

    /// <summary>Only the first letters of a long name.</summary>
    public bool doWrapName;

    protected override void OnEnable()
    {
        SelectAvatar.OnDataChanged += UserAvatarChanged;
        FacebookManager.OnImageDownloadCompleted += OnPicture;
        FacebookManager.OnLoginCompleted += OnAccount;
        FacebookManager.OnLogoutCompleted += OnAccount;
        DataBaseManager.OnUserChanged += OnAccount;
        UserAvatarChanged();
    }

    protected override void OnDisable()
    {
        // Each subscription needs its counterpart here, or the next OnEnable would add a second
        // one and every event would redraw twice.
        SelectAvatar.OnDataChanged -= UserAvatarChanged;
        FacebookManager.OnImageDownloadCompleted -= OnPicture;
        FacebookManager.OnLoginCompleted -= OnAccount;
        FacebookManager.OnLogoutCompleted -= OnAccount;
        DataBaseManager.OnUserChanged -= OnAccount;
    }

    public void UserAvatarChanged()
    {
        var image = imgUser != null ? imgUser : Object.Get<ImageView>();
        if (image != null) image.Sprite = Faces.Own;
        if (txtUserName == null) return;
        var name = UserProfile.instance.GetUserNameAvatar();
        // The limit counts letters before the dots: 10 letters are cut to 7 plus "..", while 7 are
        // left alone.
        Faces.WriteName(txtUserName, doWrapName && name.Length > ShortName ? name[..ShortName] + ".." : name);
    }

    /// <summary>
    /// A failed login redraws too, as isDone is ignored.
    /// </summary>
    private void OnAccount(bool isDone) => UserAvatarChanged();

    private void OnPicture(string id)
    {
        if (id == FacebookManager.instance.MeId) UserAvatarChanged();
    }
}
