using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The window in which players choose a face and a name. Nothing is kept before they press "save".</summary>
public sealed class AvatarSelection : Component
{
    /// <summary>Settings key: 1 once the player has chosen a name or a face.</summary>
    internal const string ChosenKey = "setAvatarByUser";

    /// <summary>The hidden frame that is copied for each avatar, and what holds the copies.</summary>
    public SceneObject? FrameTemplate,
        ScrollContent;

    public InputField? NameField;

    /// <summary>The chosen face, large.</summary>
    public ImageView? SelectedAvatarImage;

    private AvatarFrames frames = null!;
    private int selectedAvatarId;

    /// <summary>What stood in the field as the window opened.</summary>
    private string nameBefore = "";

    /// <summary>The player may have another face or name now.</summary>
    public static event Action? OnAvatarChanged;

    protected override void OnCreate() => frames = new AvatarFrames(ScrollContent!, FrameTemplate!);

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("avatar_selection");
        frames.Create();
        ShowPresentFace();
        NameField!.MaxLength = PersonName.MaxNameLength;
        // Others see the end of the player's id in place of a name. Before the cloud has given one, the field says
        // "You".
        NameField.Text = PlayerName.ForOthers is { Length: > 0 } name ? name : PlayerName.ForPlayer;
        nameBefore = NameField.Text;
    }

    private void ShowPresentFace()
    {
        selectedAvatarId = PlayerAvatar.Id;
        // Only a later version of the game may offer the player's face. Then no frame gets the mark, and the face stays
        // until they choose another one.
        SelectedAvatarImage!.Sprite = Faces.Of(selectedAvatarId, UserProfile.PlayerId);
        Choose(selectedAvatarId);
    }

    public void OnAvatarPressed(Button frame)
    {
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        Choose(AvatarFrames.IdOf(frame.Object));
    }

    /// <summary>Moves the mark to another face. Nothing happens for one that the game does not have.</summary>
    private void Choose(int id)
    {
        if (PlayerAvatar.Choices.Find(one => one.Id == id) is not { } avatar)
            return;
        frames.MoveMark(from: selectedAvatarId, to: id);
        selectedAvatarId = id;
        SelectedAvatarImage!.Sprite = avatar.Sprite;
    }

    public void ClearName()
    {
        if (!InputController.IsInputEnabled)
            return;
        NameField!.Text = "";
        NameField.Focus();
    }

    public void OnSaveButtonPressed(Button button)
    {
        var hasName = PersonName.Clean(NameField!.Text) is not null;
        if (hasName)
            this.Tap(button, nameof(Save));
        else
            // The press on the button, or the return key, has taken the caret.
            NameField.Focus();
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void Save()
    {
        var hasNewFace = SaveFace();
        var hasNewName = SaveName();
        if (hasNewFace || hasNewName)
        {
            Settings.SetInt(ChosenKey, 1);
            FaceUpload.Send(PlayerAvatar.Id);
        }

        NotifyAvatarChanged();
        OnClose();
    }

    /// <summary>
    /// While the player is logged in, any choice counts as a new one: it takes the place of their picture from the
    /// friends' network.
    /// </summary>
    /// <returns>Whether there is a new face.</returns>
    private bool SaveFace()
    {
        var isSocial = FacebookManager.Instance.IsLoggedIn();
        if (selectedAvatarId == PlayerAvatar.Id && !isSocial)
            return false;
        PlayerAvatar.Choose(selectedAvatarId);
        if (isSocial)
            Settings.SetInt(Faces.OverwriteKey, 1);
        return true;
    }

    /// <returns>Whether there is a new name.</returns>
    private bool SaveName()
    {
        var typed = NameField!.Text;
        if (typed == nameBefore || PersonName.Clean(typed) is not { } name)
            return false;
        // Otherwise the name from the friends' network would still go first.
        if (FacebookManager.Instance.IsLoggedIn())
            Settings.SetInt(PlayerName.PrefersChosenKey, 1);
        PlayerName.Choose(name);
        return true;
    }

    /// <summary>Lets everything that shows the player's face or name do so anew.</summary>
    internal static void NotifyAvatarChanged() => Listeners.Call(OnAvatarChanged);
}
