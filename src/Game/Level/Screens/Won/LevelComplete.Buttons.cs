using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The buttons below the result of a won level: on to the next one, rate the game, or share the win.</summary>
public sealed partial class LevelComplete
{
    private const string Panel = "LevelComplete-Content/MainContent/Bottom-Panel/";

    /// <summary>Of rating and sharing only one is offered at a time.</summary>
    private void ShowButtons()
    {
        if (IsEvent)
            TellNextMap("IsEventClicked");
        var isLast = UserProfile.CurrentLevel >= LastLevel;
        var asksForRating = !isLast && questions is { IsRatingButtonDue: true };
        Object.ShowPart(Panel + "btn-next", !isLast);
        Object.ShowPart(Panel + "btn-done", isLast);
        Object.ShowPart(Panel + "btn-rate", asksForRating);
        Object.ShowPart(Panel + "btn-share", !asksForRating && FacebookManager.IsAvailable);
    }

    /// <summary>
    /// Tells the map by a setting what it has to open, where it is loaded anew after each level: in other editions.
    /// </summary>
    private static void TellNextMap(string key) => Settings.SetInt(key, 1);

    /// <summary>On the map, the window of the next level opens.</summary>
    public void OnNextButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        if (MapController.Instance == null)
            TellNextMap("LaunchBoost");
        Return = Return with { OpensLevelWindow = true };
        var next = UserProfile.CurrentLevel + 1;
        if (next <= LastLevel)
            GoOnTo(next);
        this.CloseWithTap(button);
    }

    private void GoOnTo(int level)
    {
        UserProfile.SetCurrentLevel(level);
        // If the win has opened this level, it is known already which episode the map shows.
        if (!HasUnlockedLevel)
            Return = Return with
            {
                Episode = UserProfile.Instance.Episodes.NumberOf(level, UserProfile.PlayedEventName),
            };
    }

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        Return = Return with { WalksOn = true };
        this.CloseWithTap(button);
    }

    protected override void OnRated()
    {
        if (!IsLeaving)
            ShowButtons();
    }

    /// <summary>What friends see of a shared win. The picture is a file that comes with the game.</summary>
    private SharedNews ShareCard()
    {
        var level = new TextPlaceholder("###", wonLevel.ToString(CultureInfo.InvariantCulture));
        var texts = LocaleManager.Instance;
        var message = texts.GetFormattedText(IsEvent ? "share_eventLevel" : "share_level", level);
        return new SharedNews(
            texts.GetFormattedText("share_levelTitle", level),
            message,
            "level_completed_banner_1.jpg"
        );
    }
}
