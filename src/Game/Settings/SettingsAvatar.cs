using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The row at the top of the settings with the player's face and name. Beside it, players without any account find a
/// button that makes their progress safe.
/// </summary>
public sealed class SettingsAvatar : SettingsPart
{
    private const float FaceDelay = 0.35f,
        SaveDelay = 0.4f;

    /// <summary>The room that the row leaves to the button.</summary>
    private const float ButtonWidth = 76;

    public SceneObject? Row,
        SaveButton;

    private readonly SwitchLines switchLines = new();

    /// <summary>The row is narrower than in the template, at its right end.</summary>
    private bool hasRoomForButton;

    /// <param name="isShown">If not, the switches below spread over the free place.</param>
    internal void Refresh(bool isShown)
    {
        if (Row == null)
            return;
        Row.SetActive(isShown);
        Row.Require("Image-icon").Require<ImageView>().Sprite = Faces.PlayerFace;
        Row.Require("txt-userName").Require<TextView>().Text = PlayerName.ForPlayer;

        var canSaveProgress = FacebookManager.IsAvailable && !MailAccount.IsLoggedIn;
        ShowSaveButton(Row.GetOrAddRect(), isShown && canSaveProgress);
        switchLines.Spread(Row.Parent!, isSpread: !isShown);
    }

    private void ShowSaveButton(RectLayout row, bool isShown)
    {
        if (SaveButton == null || isShown == hasRoomForButton)
            return;
        SaveButton.SetActive(isShown);
        hasRoomForButton = isShown;
        var growth = isShown ? -ButtonWidth : ButtonWidth;
        row.SizeDelta += new Vector2(growth, 0);
        // Its left end stays where it is.
        row.AnchoredPosition += new Vector2(growth / 2, 0);
    }

    public void OnAvatarButtonPressed() => Press(nameof(OpenAvatarSelection), FaceDelay);

    public void OpenAvatarSelection() => ReplaceBy("UserAvatarSelection");

    public void OnSaveProgressButtonClicked() => Press(nameof(OpenSaveProgress), SaveDelay);

    public void OpenSaveProgress() => Open("SaveYourProgress");
}
