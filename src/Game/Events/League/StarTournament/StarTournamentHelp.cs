using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player, at a level that they have won before, whether it can still bring stars for the tournament for
/// stars.
/// </summary>
public sealed class StarTournamentHelp : Component
{
    private const int StarsOfLevel = 3;

    /// <summary>The id of the tween that the missing stars have in this window's template.</summary>
    private const string MissingStarTween = "0";

    /// <summary>Has the parts "Star_1" to "Star_3".</summary>
    public SceneObject? StarContent;

    public TextView? HelpText;

    /// <summary>Stars that the player has won on the level.</summary>
    private int stars;

    /// <returns>The window; null if it could not be opened.</returns>
    internal static SceneObject? Open(int stars)
    {
        var window = ScreenStack.Instance.OpenScreen("StarTournament_Help");
        if (window == null || window.Get<StarTournamentHelp>() is not { } help)
            return null;
        help.stars = stars;
        return window;
    }

    protected override void OnStart()
    {
        if (HelpText != null)
            HelpText.Text = LocaleManager.Instance.GetText(TextIdFor(stars));
        if (StarContent != null)
            ShowStars(StarContent);
    }

    private static string TextIdFor(int stars) =>
        stars switch
        {
            StarsOfLevel => "txt_STR_Tournament_Help1",
            2 => "txt_STR_Tournament_Help2",
            _ => "txt_STR_Tournament_Help3",
        };

    /// <summary>Shows all stars, and lets those move that the player can still win.</summary>
    private void ShowStars(SceneObject content)
    {
        for (var number = 1; number <= StarsOfLevel; number++)
        {
            var star = content.Require("Star_" + number.ToString(CultureInfo.InvariantCulture));
            star.SetActive(true);
            var isMissing = number > stars;
            if (isMissing)
                Tween.RestartAll(star, MissingStarTween);
        }
    }

    public void OnCloseButtonClicked(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
