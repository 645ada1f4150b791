using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a tap on a level button, a reward or a treasure does, and how a won level gets its stars.</summary>
public sealed class LevelButtons : Component
{
    private const float GrowTime = 0.35f, SoundDelay = 0.25f, LastPause = 1;

    [Names(NameOf.Sound)]
    public string StarSound = "";

    private static MapController Map => MapController.Instance!;

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    private static bool IsTournament => IsEvent && UserProfile.PlayedEventName != UserProfile.CurrentTheme;

    private static bool IsTheme => Map.State.IsTheme;

    /// <summary>The player's pin is drawn above the buttons.</summary>
    protected override void OnStart()
    {
        if (MapController.Instance != null && Map.PlayerPin != null) Map.PlayerPin.Object.SetLastSibling();
    }

    // ---- Taps ----

    public void OnLevelButtonPressed(Button levelButton)
    {
        var button = levelButton.Object;
        var level = MapRoad.NumberOf(button);
        var isOpen = (IsTheme ? level <= UserProfile.LastUnlockedEventLevel : UserProfile.IsOpen(level)) && (IsTournament || button.Children.Count > 0);
        // The sound of an open level notes the tap, too, but not the event.
        var place = IsEvent ? $"{UserProfile.PlayedEventName}_{button.Name}" : button.Name;
        if (IsEvent || !isOpen) FirebaseController.Instance.LogForCrashReport($"{ScreenStack.Instance.PeekScreenName()}_{place}");
        if (button.Name == "RewardButton" && IsEvent) OpenRewards(levelButton);
        else if (isOpen)
        {
            GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
            MapScreen.Instance!.OnLevelButtonPressed(level);
        }
        else if (button.ActiveSelf && button.Name.Contains("Treasure", StringComparison.Ordinal)) OpenTreasure(levelButton, Map.State.EpisodeNumber);
    }

    private static void OpenRewards(Button button)
    {
        if (MapScreen.IsTournamentMoving) return;
        GameUIController.Instance.OnButtonTap(button);
        InputController.Instance.DisableInputFor(1);
        var isFive = UserProfile.PlayedEventName == nameof(TournamentType.Level_5);
        ScreenStack.Instance.OpenScreen(isFive ? "LevelTournament_5_Rewards" : "LevelTournament_10_Rewards");
    }

    /// <summary>Opens once the last level before it has been won, and gives its reward once.</summary>
    internal static void OpenTreasure(Button button, int shown)
    {
        if (IsEvent)
        {
            var isWon = IsWon(UserProfile.EventLevelRecords, UserProfile.TotalEventLevels) && UserProfile.LastUnlockedEventLevel == UserProfile.TotalEventLevels;
            if (!isWon) OpenLockedTreasure(button, shown);
            else GiveTreasure(EpisodeRewards.ThemeTakenKey, 1, celebrates: false);
            return;
        }

        if (shown >= EpisodeTreasure.Newest) InputController.Instance.DisableInputFor(0.5f);
        if (!EpisodeTreasure.IsWon(shown)) OpenLockedTreasure(button, shown);
        else GiveTreasure(shown);
    }

    private static bool IsWon(List<LevelRecord> records, int level) => records.Find(one => one.LevelNo == level) is { LevelScore: >= 1 };

    private static void OpenLockedTreasure(Button button, int episode)
    {
        GameUIController.Instance.OnButtonTap(button);
        LockedTreasureWindow.Open(episode);
    }

    /// <summary>If the land behind it has just been reached, that is worth a word.</summary>
    internal static void GiveTreasure(int land) => GiveTreasure(EpisodeRewards.TakenKey(land), land, land + 1 == EpisodeTreasure.Newest);

    private static void GiveTreasure(string claimedKey, int reward, bool celebrates)
    {
        if (Settings.GetInt(claimedKey, -1) <= 0) EpisodeTreasureWindow.Open(reward, celebrates);
    }

    // ---- Stars ----

    /// <summary>Lets the stars of a won level of an event grow one after the other. The road's buttons have them in their pictures.</summary>
    /// <param name="container">Holds "star_1" to "star_3"; only those that have been won are on.</param>
    public IEnumerator<Wait> GrowStars(SceneObject container)
    {
        container.LocalScale = Vector3.One;
        var stars = Enumerable.Range(1, 3).Select(number => container.Find($"star_{number}")).ToArray();
        var sizes = stars.Select(star => star == null ? Vector3.One : star.LocalScale).ToArray();
        foreach (var star in stars)
            if (star is { ActiveSelf: true }) star.LocalScale = Vector3.Zero;
        container.SetActive(true);
        for (var number = 0; number < stars.Length; number++)
        {
            if (stars[number] is not { ActiveSelf: true } star) continue;
            star.DoScale(sizes[number], GrowTime);
            yield return Wait.Seconds(SoundDelay);
            if (!IsTournament) Map.Object.PlaySound(StarSound);
            else if (number == 0) Map.Object.PlaySound(Map.EventTickSound);
        }

        yield return Wait.Seconds(LastPause);
    }
}
