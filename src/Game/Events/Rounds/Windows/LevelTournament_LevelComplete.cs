using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The result of a won level of the ten, and the way to the next one. The last one leads to the treasure instead.</summary>
public sealed class LevelTournament_LevelComplete : WonWindow
{
    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("level_10_levelcomplete");
        UpdateLevelData();
        ShowResult();
        OfferRating();
    }

    private void OfferRating() => Object.ShowPart("LevelComplete-Content/MainContent/Bottom-Panel/btn-rate", !RateUs_Manage.IsRated);

    protected override void OnRated() => OfferRating();

    protected override void OnDisable() => EndShow();

    /// <summary>The newest level has been won: the next one is open.</summary>
    public void UpdateLevelData()
    {
        var (level, progress) = (UserProfile.CurrentLevel, LevelTournamentManager.Instance);
        var opensNext = level == UserProfile.Theme_LastUnlokedLevel && level < progress.CurrentTournamentDetails.totalLevels;
        Return = new MapReturn { UnlocksLevel = opensNext, WalksOn = true };
        if (!opensNext) return;
        progress.CurrentLevelProgress = level + 1;
        UserProfile.SetThemeLastUnlokedLevel(level + 1);
    }

    public void OnNextButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        Return = Return with { OpensLevelWindow = true };
        UserProfile.SetCurrentLevel(LevelTournamentManager.Instance.CurrentLevelProgress);
        this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));
}
