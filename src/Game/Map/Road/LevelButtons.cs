using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the buttons that stand on the map: levels, the rewards of a tournament, and treasures.
/// </summary>
public sealed class LevelButtons : Component
{
    /// <summary>Seconds in which a star grows, after which the next one begins, and that follow the last one.</summary>
    private const float GrowTime = 0.35f,
        StarDelay = 0.25f,
        LastPause = 1;

    [Names(NameOf.Sound)]
    public string StarSound = "";

    private static MapController Map => MapController.Instance!;

    private static bool IsEvent => UserProfile.PlayedEventName.Length > 0;

    /// <summary>An event that is no season.</summary>
    private static bool IsTournament => IsEvent && UserProfile.PlayedEventName != Seasons.Current;

    private static bool IsSeason => Map.State.IsSeason;

    /// <summary>The player's pin is drawn above the buttons.</summary>
    protected override void OnStart()
    {
        if (MapController.Instance != null && Map.PlayerPin != null)
            Map.PlayerPin.Object.SetLastSibling();
    }

    // ---- Taps ----

    public void OnLevelButtonPressed(Button levelButton)
    {
        var button = levelButton.Object;
        var level = MapRoad.NumberOf(button);
        var isUnlocked = IsSeason ? level <= EventLevels.LastUnlocked : UserProfile.IsOpen(level);
        // A button without any parts stands for no level.
        var isLevel = IsTournament || button.Children.Count > 0;
        var isOpen = isUnlocked && isLevel;
        NoteTap(button, isOpen);
        if (button.Name == "RewardButton" && IsEvent)
            OpenRewards(levelButton);
        else if (isOpen)
        {
            GameUIController.Instance.PlayTapSound();
            MapScreen.Instance!.LevelOpener.Choose(level);
        }
        else if (button.ActiveSelf && button.Name.Contains("Treasure", StringComparison.Ordinal))
            OpenTreasure(levelButton, Map.State.EpisodeNumber);
    }

    /// <summary>
    /// A report of a crash tells what was tapped last. The sound of an open level notes the tap by itself, but without
    /// the event.
    /// </summary>
    private static void NoteTap(SceneObject button, bool isOpen)
    {
        if (!IsEvent && isOpen)
            return;
        var place = IsEvent ? $"{UserProfile.PlayedEventName}_{button.Name}" : button.Name;
        FirebaseController.Instance.LogForCrashReport($"{ScreenStack.Instance.PeekScreenName()}_{place}");
    }

    private static void OpenRewards(Button button)
    {
        if (LevelOpener.IsTournamentMoving)
            return;
        GameUIController.Instance.OnButtonTap(button);
        InputController.Instance.DisableInputFor(1);
        var isFive = UserProfile.PlayedEventName == nameof(TournamentType.Level_5);
        ScreenStack.Instance.OpenScreen(isFive ? "LevelTournament_5_Rewards" : "LevelTournament_10_Rewards");
    }

    /// <summary>
    /// Gives the reward of a treasure, once. As long as the last level before it is not won, a window shows what it
    /// holds.
    /// </summary>
    /// <param name="episode">The one that the treasure belongs to.</param>
    internal static void OpenTreasure(Button button, int episode)
    {
        if (IsEvent)
        {
            if (IsSeasonWon)
                GiveOnce(EpisodeRewards.SeasonTakenKey, EpisodeTreasureWindow.Season, celebrates: false);
            else
                OpenLockedTreasure(button, episode);
            return;
        }

        if (episode >= EpisodeTreasure.Newest)
            InputController.Instance.DisableInputFor(0.5f);
        if (EpisodeTreasure.IsWon(episode))
            GiveTreasure(episode);
        else
            OpenLockedTreasure(button, episode);
    }

    private static bool IsSeasonWon =>
        EventLevels.LastUnlocked == EventLevels.Count
        && EventLevels.Records.Find(one => one.LevelNo == EventLevels.Count) is { LevelScore: >= 1 };

    private static void OpenLockedTreasure(Button button, int episode)
    {
        GameUIController.Instance.OnButtonTap(button);
        LockedTreasureWindow.Open(episode);
    }

    /// <summary>
    /// Opens the window of a won treasure. It also celebrates the next episode, if the player has just come there.
    /// </summary>
    internal static void GiveTreasure(int episode) =>
        GiveOnce(EpisodeRewards.TakenKey(episode), episode, celebrates: episode + 1 == EpisodeTreasure.Newest);

    /// <param name="takenKey">Settings key: above 0 once the player has taken the reward.</param>
    private static void GiveOnce(string takenKey, int episode, bool celebrates)
    {
        if (Settings.GetInt(takenKey, -1) <= 0)
            EpisodeTreasureWindow.Open(episode, celebrates);
    }

    // ---- Stars ----

    /// <summary>
    /// Lets the stars of a won level of an event grow one after the other. The road's buttons have them in their
    /// pictures.
    /// </summary>
    /// <param name="container">Holds "star_1" to "star_3"; only those that have been won are on.</param>
    public IEnumerator<Wait> ShowStars(SceneObject container)
    {
        container.LocalScale = Vector3.One;
        var stars = Enumerable.Range(1, 3).Select(number => container.Find($"star_{number}")).ToArray();
        var sizes = stars.Select(star => star == null ? Vector3.One : star.LocalScale).ToArray();
        foreach (var star in stars)
            if (star is { ActiveSelf: true })
                star.LocalScale = Vector3.Zero;
        container.SetActive(true);

        for (var number = 0; number < stars.Length; number++)
        {
            if (stars[number] is not { ActiveSelf: true } star)
                continue;
            star.DoScale(sizes[number], GrowTime);
            yield return Wait.Seconds(StarDelay);
            if (!IsTournament)
                Map.Object.PlaySound(StarSound);
            else if (number == 0)
                Map.Object.PlaySound(Map.EventTickSound);
        }

        yield return Wait.Seconds(LastPause);
    }
}
