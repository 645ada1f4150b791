using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the result of a won level of the tournament over ten levels, and leads to the next one. After the tenth the
/// map leads to the treasure instead.
/// </summary>
public sealed class LevelTournamentWonWindow : WonWindow
{
    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("level_10_levelcomplete");
        UnlockNextLevel();
        ShowResult();
        OfferRating();
    }

    private void OfferRating() =>
        Object.ShowPart("LevelComplete-Content/MainContent/Bottom-Panel/btn-rate", !RatingManager.IsRated);

    protected override void OnRated() => OfferRating();

    protected override void OnDisable() => ClearResult();

    /// <summary>The newest level has been won: the next one is open.</summary>
    private void UnlockNextLevel()
    {
        var opensNext = UserProfile.CurrentLevel == EventLevels.LastUnlocked;
        ResultForMap = new FinishedLevel { UnlocksLevel = opensNext, WalksToNextLevel = true };
        if (opensNext)
            EventLevels.UnlockNext();
    }

    public void OnNextButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        ResultForMap = ResultForMap with { OpensLevelWindow = true };
        UserProfile.SetCurrentLevel(EventLevels.LastUnlocked);
        this.CloseWithTap(button);
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);
}
