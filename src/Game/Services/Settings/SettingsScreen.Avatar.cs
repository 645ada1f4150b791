using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// At the top of the settings the player's face and name, with a button that makes their progress safe. Players who are
/// logged in with the friends' network don't see them, and neither does anybody in a level: the switches below spread
/// over the free place then.
/// </summary>
public sealed partial class SettingsScreen
{
    /// <summary>The player's face and name.</summary>
    public SceneObject? AvatarContainer;

    /// <summary>
    /// Stands beside the name of a player without any account: it tells them that their progress is safe with one.
    /// </summary>
    public SceneObject? SaveProgressButton;

    private readonly SwitchLines switchLines = new();

    private void ShowAvatar()
    {
        if (AvatarContainer == null)
            return;
        var isShown = !Social.IsLoggedIn();
        AvatarContainer.SetActive(isShown);
        SpreadSwitches(!isShown);
        ShowSaveProgress(FacebookManager.IsAvailable && !Social.IsLoggedIn() && !MailAccount.IsLoggedIn);

        AvatarContainer.Require("Image-icon").Require<ImageView>().Sprite = Faces.Own;
        AvatarContainer.Require("txt-userName").Require<TextView>().Text = PlayerName.OrYou;
    }

    private void SpreadSwitches(bool isSpread)
    {
        if (SoundContainer != null)
            switchLines.Spread(SoundContainer.Parent!, isSpread);
    }

    private void HideAvatar()
    {
        if (AvatarContainer != null)
            AvatarContainer.SetActive(false);
        SpreadSwitches(true);
    }

    /// <summary>
    /// Shows or hides the button that saves the player's progress. The row with their name gets narrower for it, at its
    /// right end.
    /// </summary>
    private void ShowSaveProgress(bool isShown)
    {
        const float fullWidth = 456,
            buttonWidth = 76;
        if (SaveProgressButton == null || AvatarContainer == null)
            return;
        SaveProgressButton.SetActive(isShown);
        var row = AvatarContainer.AddRect();
        var hasRoomForButton = row.SizeDelta.X < fullWidth;
        if (isShown == hasRoomForButton)
            return;
        row.SizeDelta = row.SizeDelta with { X = isShown ? fullWidth - buttonWidth : fullWidth };
        // Moved, not placed: where the row stands depends on the window's shape.
        row.AnchoredPosition += new Vector2(isShown ? -buttonWidth / 2 : buttonWidth / 2, 0);
    }

    public void OnAvatarButtonPressed() => Press(nameof(OpenAvatarSelection), AvatarDelay);

    public void OpenAvatarSelection() => ReplaceBy("UserAvatarSelection");

    public void OnSaveProgressButtonClicked() => Press(nameof(OpenSaveProgress), OpenDelay);

    public void OpenSaveProgress() => Open("SaveYourProgress");
}
