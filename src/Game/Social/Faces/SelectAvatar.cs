using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player chooses a face and a name. Nothing is kept before it is saved.</summary>
public sealed class SelectAvatar : Component
{
    /// <summary>The player has chosen a name or a face.</summary>
    internal const string ChosenKey = "setAvatarByUser";

    private const string Frame = "avatar_", Badge = "badge";

    /// <summary>The sleeping frame that is copied for each avatar, and where the copies stand.</summary>
    public SceneObject? frameContainer, ScrollContent;

    public InputField? nameField;

    /// <summary>The chosen face, large.</summary>
    public ImageView? selectedAvatarSprite;

    /// <summary>The face that is marked.</summary>
    public int oldSelectedAvatarId;

    public string NameBefore = "";

    /// <summary>The player may have another face or name.</summary>
    public static event Action? OnDataChanged;

    private static List<AvatarImage> Avatars => UserProfile.instance.AvatarDetails.lst_avatarImages;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("avatar_selection");
        InitiateFrames();
        if (nameField == null) return;
        // Before the cloud has ever answered there is no id that could stand for a name.
        nameField.Text = UserProfile.instance.GetUserNameAvatar() is { Length: > 0 } name ? name : UserProfile.instance.GetUserName(true);
        NameBefore = nameField.Text;
    }

    public void InitiateFrames()
    {
        if (frameContainer == null || ScrollContent == null) return;
        foreach (var old in ScrollContent.Children.ToArray())
            if (old != frameContainer) Destroy(old);
        foreach (var avatar in Avatars)
        {
            var frame = frameContainer.Copy(ScrollContent);
            frame.Name = Frame + avatar.avatarId;
            frame.Require<ImageView>().Sprite = avatar.sprite;
            frame.SetActive(true);
        }

        // One that only a later version offers stays, too, until another is chosen.
        oldSelectedAvatarId = UserProfile.avatarId;
        if (selectedAvatarSprite != null) selectedAvatarSprite.Sprite = Faces.Of(oldSelectedAvatarId, UserProfile.uniqueId);
        Choose(oldSelectedAvatarId);
    }

    public void OnAvatarPressed(Button frame)
    {
        if (!InputController.canInput) return;
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.None);
        Choose(frame.Object.Name[Frame.Length..].TryParseInt(0));
    }

    private void Choose(int id)
    {
        if (Avatars.Find(one => one.avatarId == id) is not { } avatar || ScrollContent == null) return;
        ScrollContent.ShowPart($"{Frame}{oldSelectedAvatarId}/{Badge}", false);
        ScrollContent.ShowPart($"{Frame}{id}/{Badge}", true);
        oldSelectedAvatarId = id;
        if (selectedAvatarSprite != null) selectedAvatarSprite.Sprite = avatar.sprite;
    }

    public void ClearName()
    {
        if (!InputController.canInput || nameField == null) return;
        nameField.Text = "";
        nameField.Focus();
    }

    public void OnSaveButtonPressed(Button button)
    {
        if (nameField == null) return;
        if (People.CleanName(nameField.Text) is not null) this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(SaveDetails));
        // The name is still to come, and return has taken the caret.
        else nameField.Focus();
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    public void SaveDetails()
    {
        var isSocial = FacebookManager.instance.isUserLoggedIn();
        var isChanged = oldSelectedAvatarId != UserProfile.avatarId || isSocial;
        if (isChanged)
        {
            UserProfile.KeepAvatar(oldSelectedAvatarId);
            if (isSocial) Settings.SetInt(Faces.OverwriteKey, 1);
        }

        if (nameField != null && nameField.Text != NameBefore && People.CleanName(nameField.Text) is { } name)
        {
            if (isSocial) Settings.SetInt(UserProfile.OwnNameKey, 1);
            // Whoever calls themselves "You" can still change that.
            UserProfile.UserName = name;
            UserProfile.instance.SetUserName(name);
            isChanged = true;
        }

        if (isChanged)
        {
            Settings.SetInt(ChosenKey, 1);
            DataBaseManager.instance.SetPlayersAvatarId(UserProfile.uniqueId, UserProfile.avatarId);
        }

        TellChange();
        OnClose();
    }

    /// <summary>All who show the player look anew.</summary>
    internal static void TellChange() => Listeners.Call(OnDataChanged);
}
