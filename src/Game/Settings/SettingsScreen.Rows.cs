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
    /// Two forms of the row that leads to the makers' other games. The first has a few chosen games. The second has all
    /// of them, and takes its place once all their pictures are here.
    /// </summary>
    public SceneObject? ChosenGamesContainer,
        AllGamesContainer;

    /// <summary>Stands in the row of the language.</summary>
    public ImageView? FlagImage;

    public TextView? VersionText,
        PlayerIdText;

    /// <summary>The id that players tell support.</summary>
    private static string IdForSupport => SupportId.Of(UserProfile.PlayerId);

    /// <summary>Called as the window opens.</summary>
    private void ShowOtherRows()
    {
        ShowLanguageRow();
        if (VersionText != null)
            VersionText.Text = $"V {BuildInfo.Version}";
        ShowId();
        if (UserProfile.PlayerId.Length == 0)
            FetchId();
    }

    /// <summary>The row is shown only if there is another language to choose.</summary>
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
        const int nearTop = 1,
            last = int.MaxValue;
        if (PersonalizeContainer != null)
            PersonalizeContainer.SiblingIndex = ConsentController.Consent.AllowsPersonalData ? last : nearTop;
        if (LegalContainer != null)
            LegalContainer.SetLastSibling();
    }

    public void ShowMoreGames()
    {
        var hasAllPictures = OtherGamesController.Instance.HasAllPictures;
        if (ChosenGamesContainer != null)
            ChosenGamesContainer.SetActive(!hasAllPictures);
        if (AllGamesContainer != null)
            AllGamesContainer.SetActive(hasAllPictures);
    }

    private void ShowId()
    {
        if (PlayerIdText == null)
            return;
        var label = LocaleManager.Instance.IsEnglish ? $"{LocaleExtensions.GetText("txtUserId")}: " : "";
        PlayerIdText.Text = IdForSupport.Length == 0 ? "" : label + IdForSupport;
    }

    /// <summary>The cloud gives the id with the first request.</summary>
    private void FetchId() =>
        PlayerIdentity.Fetch(_ =>
        {
            if (this != null)
                ShowId();
        });
}
