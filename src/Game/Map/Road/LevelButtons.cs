using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a tap on a level button, a reward or a treasure does, and how a won level gets its stars.</summary>
public sealed class LevelButtons : Component
{
    private const float StarPause = 0.175f, GrowTime = 0.35f, SoundDelay = 0.25f, LastPause = 1;

    [Names(NameOf.Sound)]
    public string StarSound = "";

    /// <summary>Copied for every star.</summary>
    public SceneObject? StarTemplate;

    public Vector3[] StarPositions = [new(-30, 30, 0), new(0, 40, 0), new(30, 30, 0)];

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

    /// <param name="containerStar">On the road the button itself, whose picture tells how many there are.</param>
    public IEnumerator<Wait> ShowStars(SceneObject containerStar) =>
        IsTournament || IsTheme ? GrowStars(containerStar) : AddStars(containerStar);

    private IEnumerator<Wait> AddStars(SceneObject button)
    {
        var parts = button.Get<ImageView>() is { } picture ? picture.Sprite.Split('_') : [];
        var count = parts.Length > 2 ? GameExtensions.ToIntOrDefault(parts[2], 0) : 1;
        for (var star = 1; star <= count; star++)
        {
            yield return Wait.Seconds(StarPause);
            if (IsEvent && star > 1) continue;
            AddStar(button, star);
            Map.Object.PlaySound(IsEvent ? Map.EventTickSound : StarSound);
        }

        yield return Wait.Seconds(LastPause);
    }

    private void AddStar(SceneObject button, int number)
    {
        var place = IsEvent ? new Vector3(0, -30, 0) : StarPositions[number - 1];
        if (StarTemplate != null)
        {
            var star = StarTemplate.Copy(button, active: false);
            star.LocalPosition = new Vector3(0, 0, -1);
            star.AnchoredPosition = new Vector2(place.X, place.Y);
            star.LocalScale = Vector3.One;
            star.SetActive(true);
        }

        if (!IsEvent) SendStar(button.ToWorld(place), number);
    }

    /// <summary>A copy of the star flies to the button of its tournament.</summary>
    private static void SendStar(Vector3 start, int number)
    {
        if (StarTournamentClock.Instance.RemainingTime <= 0 || Map.TournamentStarImage == null || Map.StarTournamentButton == null) return;
        if (Map.StarTournamentButton.Find("img-timer-bg/Container-LeagueStart/img-blast") is not { } target) return;
        var flying = Map.TournamentStarImage.Copy(Map.Object, active: false);
        flying.Position = start with { Z = -1 };
        flying.LocalScale = Vector3.Zero;
        flying.SetActive(true);
        flying.GetOrAdd<TournamentStarFlight>().StartAnimation(flying.Position, target.Position, 1, 1, number, number == 1);
    }

    private IEnumerator<Wait> GrowStars(SceneObject container)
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
