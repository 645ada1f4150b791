using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Rows of the settings that are no switches: the language, what the player has agreed to, other games, the version and
/// the player's id for support.
/// </summary>
public sealed partial class SettingsScreen
{
    public SceneObject? PersonalizeContainer,
        LegalContainer;

    /// <summary>
    /// The way to other games of the makers: with a picture once all of those are here, without one before.
    /// </summary>
    public SceneObject? MoreGamesContainer,
        MoreGamesPictureContainer;

    /// <summary>Stands in the row of the language.</summary>
    public ImageView? FlagImage;

    public TextView? VersionText,
        PlayerIdText;

    private static string SupportId => Game.SupportId.Of(UserProfile.PlayerId);

    private void ShowLanguageRow()
    {
        var hasChoice = LocaleManager.Instance.Languages.All.Count(one => one.IsAvailable) > 1;
        if (FlagImage != null)
            FlagImage.Object.Parent!.SetActive(hasChoice);
    }

    /// <summary>
    /// Players who have said no to personal advertising find the row for that near the top, all others near the end.
    /// </summary>
    private void OrderRows()
    {
        if (PersonalizeContainer != null)
            PersonalizeContainer.SiblingIndex = ConsentController.Consent.AllowsPersonalData ? int.MaxValue : 1;
        if (LegalContainer != null)
            LegalContainer.SetLastSibling();
    }

    public void ShowMoreGames()
    {
        var hasPicture = OtherGamesController.Instance.HasAllPictures;
        if (MoreGamesContainer != null)
            MoreGamesContainer.SetActive(!hasPicture);
        if (MoreGamesPictureContainer != null)
            MoreGamesPictureContainer.SetActive(hasPicture);
    }

    private void ShowVersion()
    {
        if (VersionText != null)
            VersionText.Text = $"V {BuildInfo.Version}";
    }

    private void ShowId()
    {
        if (PlayerIdText == null)
            return;
        var label = LocaleManager.Instance.IsEnglish ? $"{LocaleExtensions.GetText("txtUserId")}: " : "";
        PlayerIdText.Text = SupportId.Length == 0 ? "" : label + SupportId;
    }

    /// <summary>The cloud gives the id with the first request.</summary>
    private void FetchId() =>
        PlayerIdentity.Fetch(_ =>
        {
            if (this != null)
                ShowId();
        });
}
