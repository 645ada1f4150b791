using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The ways on from a won level.</summary>
public sealed partial class LevelComplete
{
    /// <summary>The player has tapped a way on: nothing else opens here.</summary>
    private bool IsLeaving => Return.OpensLevelWindow || Return.WalksOn;

    private const string Panel = "LevelComplete-Content/MainContent/Bottom-Panel/";

    /// <summary>Only one of share and rate is shown: the window has one thing to ask beside its way on.</summary>
    private void SetButtons()
    {
        var level = UserProfile.CurrentLevel;
        var isLast = level >= LastLevel;
        // Levels that are being made may have any number.
        if (isLast && !IsEvent && !GameEditor.IsMakingLevels) Settings.SetInt(MapScreen.CompleteKey, LastLevel);
        if (IsEvent) Settings.SetInt("IsEventClicked", 1);
        var asksForRating = !isLast && !RatingManager.IsRated && (IsEvent ? ThemeRateButtonLevels : rateButtonLevels).Contains(level)
            && !(level == FirstRatingLevel && Win is { Record.LevelRetry: > 0 });
        Object.ShowPart(Panel + "btn-next", !isLast);
        Object.ShowPart(Panel + "btn-done", isLast);
        Object.ShowPart(Panel + "btn-rate", asksForRating);
        Object.ShowPart(Panel + "btn-share", !asksForRating && Constants.IsFacebookAvailable);
    }

    /// <summary>On to the next level: the map opens its window.</summary>
    public void OnNextButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        if (MapController.Instance == null) Settings.SetInt("LaunchBoost", 1);
        Return = Return with { OpensLevelWindow = true };
        var next = UserProfile.CurrentLevel + 1;
        if (next <= LastLevel)
        {
            UserProfile.SetCurrentLevel(next);
            if (!HasUnlockedLevel) Return = Return with { Episode = UserProfile.Instance.GetEpisodeNumber(next, UserProfile.PlayedEventName) };
        }

        this.Tap(button, nameof(OnClose));
    }

    public void OnCloseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        Return = Return with { WalksOn = true };
        this.CloseWithTap(button, nameof(OnClose));
    }

    protected override void OnRated()
    {
        if (!IsLeaving) SetButtons();
    }

    // ---- Ads between levels ----

    /// <summary>"Next" changes the current one before the window has gone.</summary>
    private int wonLevel;

    /// <summary>Early on, certain levels are always followed by an ad.</summary>
    protected override bool IsAdFixedHere
    {
        get
        {
            var remote = FirebaseController.Instance.Config;
            return wonLevel + 1 < remote.first_review_lv_no && remote.before_first_review_ads_lvls_list.Contains(wonLevel);
        }
    }
}
