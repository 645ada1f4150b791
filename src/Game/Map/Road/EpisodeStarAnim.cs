/*
 * Decides what a tap on the map opens and plays the stars of a won level. Taps arrive at
 * OnLevelButtonPressed, which reads the level from the button's name and goes on to the level, the
 * rewards of a tournament or a treasure. Treasures end in a locked window or, through
 * GiveTreasure, in the one that pays out. StartStarAnimation picks one of two coroutines: AddStars
 * copies stars onto a road button, GrowStars enlarges stars that a container already holds. Both
 * paths depend on the running event and the kind of map, which are read afresh at each use.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a tap on a level button, a reward or a treasure does, and how a won level gets its stars.</summary>
public sealed class EpisodeStarAnim : Component
{
    /// <summary>
    /// Seconds. GrowTime is longer than SoundDelay, so each star starts to grow while the one
    /// before is still growing.
    /// </summary>
    private const float StarPause = 0.175f, GrowTime = 0.35f, SoundDelay = 0.25f, LastPause = 1, TreasureLoading = 0.5f;

    [Names(NameOf.Sound)]
    public string starAnim = "";

    /// <summary>Copied for every star.</summary>
    public SceneObject? starParticle;

    /// <summary>
    /// Offsets from the button for the first, second and third star. AddStar indexes it with the
    /// star's number minus one, so it needs an entry for each star a picture can name.
    /// </summary>
    public Vector3[] starPositions = [new(-30, 30, 0), new(0, 40, 0), new(30, 30, 0)];

    public SceneObject? StarParticle => starParticle;

    private static EpisodeScreenManager Map => EpisodeScreenManager.instance!;

    private static bool IsEvent => UserProfile.RunningEvent.Length > 0;

    /// <summary>
    /// False when the running event is the current theme, although IsEvent is true then. The two
    /// are not interchangeable.
    /// </summary>
    private static bool IsEventMap => IsEvent && UserProfile.RunningEvent != UserProfile.CurrentTheme;

    private static bool IsTheme => Map.EpisodeData._isSpecialEpisode;

    /// <summary>The player's frame is drawn above the buttons.</summary>
    protected override void OnStart()
    {
        if (EpisodeScreenManager.instance != null && Map._movingObject != null) Map._movingObject.Object.SetLastSibling();
    }

    // ---- Taps ----

    public void OnLevelButtonPressed(Button levelButton)
    {
        var button = levelButton.Object;
        var level = EpisodeScrollManager.NumberOf(button);
        // The season's map compares with its own newest level, the road asks the profile. Except
        // on an event map, a button without any children does not count as open.
        var isOpen = (IsTheme ? level <= UserProfile.Theme_LastUnlokedLevel : UserProfile.IsOpen(level)) && (IsEventMap || button.Children.Count > 0);
        // The sound of an open level notes the tap, too, but not the event.
        var place = IsEvent ? $"{UserProfile.RunningEvent}_{button.Name}" : button.Name;
        if (IsEvent || !isOpen) FirebaseController.Instance.LogCrashlyticsLogs($"{StackManager.instance.PeekScreenName()}_{place}");
        // The order matters: the reward button of an event comes before the check for an open
        // level, and a treasure is looked at only if neither applies.
        if (button.Name == "RewardButton" && IsEvent) OpenRewards(levelButton);
        else if (isOpen)
        {
            GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
            EpisodeScreen.instance!.OnLevelButtonPressed(level);
        }
        else if (button.ActiveSelf && button.Name.Contains("Treasure", StringComparison.Ordinal)) OpenTreasure(levelButton, Map.EpisodeData._currentEpisodeNumber);
    }

    private static void OpenRewards(Button button)
    {
        // While the tournament's pin is moving, the tap is ignored.
        if (EpisodeScreen.IsTournamentMoving) return;
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.None, true);
        InputController.instance.DisableInputForDelay(1);
        var isFive = UserProfile.RunningEvent == nameof(TournamentTypes.Level_5);
        StackManager.instance.SpawnUIScreen(isFive ? "LevelTournament_5_Rewards" : "LevelTournament_10_Rewards");
    }

    /// <summary>Opens once the last level before it has been won, and gives its reward once.</summary>
    internal static void OpenTreasure(Button button, int shown)
    {
        if (IsEvent)
        {
            // Both must hold: the last level of the theme has a score, and it is also the newest
            // one reached.
            var isWon = IsWon(UserProfile.ThemelevelDetails, UserProfile.TotalThemeLevles) && UserProfile.Theme_LastUnlokedLevel == UserProfile.TotalThemeLevles;
            if (!isWon) OpenLockedTreasure(button, shown);
            else GiveTreasure(EpisodeCompleteRewards.ThemeTakenKey, 1, celebrates: false);
            return;
        }

        if (shown >= EpisodeTreasure.Newest) InputController.instance.DisableInputForDelay(0.5f);
        if (!EpisodeTreasure.IsWon(shown)) OpenLockedTreasure(button, shown);
        else GiveTreasure(shown);
    }

    /// <summary>
    /// A level without a record counts as not won.
    /// </summary>
    private static bool IsWon(List<LevelData> records, int level) => records.Find(one => one.LevelNo == level) is { LevelScore: >= 1 };

    private static void OpenLockedTreasure(Button button, int episode)
    {
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.None, true);
        var window = StackManager.instance.SpawnUIScreen("TreasureBox_Locked", doRequireLoading: false, TreasureLoading);
        // The window is told its episode only after it has been spawned, so its own code cannot
        // rely on the number before that.
        if (window != null && window.Get<EpisodeLockedReward>() is { } rewards) rewards.EpisodeNumber = episode;
    }

    /// <summary>If the land behind it has just been reached, that is worth a word.</summary>
    internal static void GiveTreasure(int land) => GiveTreasure(EpisodeCompleteRewards.TakenKey(land), land, land + 1 == EpisodeTreasure.Newest);

    private static void GiveTreasure(string claimedKey, int reward, bool celebrates)
    {
        // A missing key reads as -1, so both that and 0 mean not taken yet. The key is only read
        // here, not written.
        if (Settings.GetInt(claimedKey, -1) > 0) return;
        var window = StackManager.instance.SpawnUIScreen("coinCollectAnimation");
        if (window != null && window.Get<coinCollectAnimation>() is { } screen) (screen.RewardToShow, screen.CallUnlockEpisode) = (reward, celebrates);
    }

    // ---- Stars ----

    /// <param name="containerStar">On the road the button itself, whose picture tells how many there are.</param>
    public IEnumerator<Wait> StartStarAnimation(SceneObject containerStar) =>
        IsEventMap || IsTheme ? GrowStars(containerStar) : AddStars(containerStar);

    /// <summary>
    /// Puts one copied star after another on the button, with a pause before each. Three stars take
    /// 3 * 0.175 + 1 = 1.525 seconds in all.
    /// </summary>
    private IEnumerator<Wait> AddStars(SceneObject button)
    {
        var parts = button.Get<ImageView>() is { } picture ? picture.Sprite.Split('_') : [];
        // The third piece of the picture's name is the number of stars: a name of the form a_b_3
        // gives 3. With fewer than three pieces, or no picture at all, one star is shown.
        var count = parts.Length > 2 ? ExtentionMenthods.TryParseInt(parts[2], 0) : 1;
        for (var star = 1; star <= count; star++)
        {
            yield return Wait.Seconds(StarPause);
            // An event shows a single mark however many stars were won. The pauses of the others
            // still pass, so the coroutine lasts as long as on the road.
            if (IsEvent && star > 1) continue;
            AddStar(button, star);
            Map.Object.audio_playOneShot(IsEvent ? Map.EventCheckMarkLevelAudio : starAnim);
        }

        yield return Wait.Seconds(LastPause);
    }

    private void AddStar(SceneObject button, int number)
    {
        var place = IsEvent ? new Vector3(0, -30, 0) : starPositions[number - 1];
        if (starParticle != null)
        {
            // The copy stays off until its place and size are set, so it is not seen anywhere else
            // first.
            var star = starParticle.Copy(button, active: false);
            star.LocalPosition = new Vector3(0, 0, -1);
            star.AnchoredPosition = new Vector2(place.X, place.Y);
            star.LocalScale = Vector3.One;
            star.SetActive(true);
        }

        // The flying star hangs under the map and not under the button, so the place is turned
        // into world coordinates.
        if (!IsEvent) SendStar(button.ToWorld(place), number);
    }

    /// <summary>A copy of the star flies to the button of its tournament.</summary>
    private static void SendStar(Vector3 start, int number)
    {
        // Nothing flies once the tournament has run out of time, or if the picture to copy or the
        // button to fly to is missing.
        if (StarTournamentTimerController.Instance.TournamentRemainingTime <= 0 || Map.TournamentStarImage == null || Map.btnStarTournament == null) return;
        if (Map.btnStarTournament.Find("img-timer-bg/Container-LeagueStart/img-blast") is not { } target) return;
        var flying = Map.TournamentStarImage.Copy(Map.Object, active: false);
        flying.Position = start with { Z = -1 };
        flying.LocalScale = Vector3.Zero;
        flying.SetActive(true);
        // The star's number goes along, and the last argument is true for the first star alone.
        flying.GetOrAdd<SlerpTournamentStar>().startAnimation(flying.Position, target.Position, 1, 1, number, number == 1);
    }

    private IEnumerator<Wait> GrowStars(SceneObject container)
    {
        container.LocalScale = Vector3.One;
        var stars = Enumerable.Range(1, 3).Select(number => container.Find($"star_{number}")).ToArray();
        // ToArray fixes the sizes now. Read later, they would be the zeros set just below, and the
        // stars would never grow.
        var sizes = stars.Select(star => star == null ? Vector3.One : star.LocalScale).ToArray();
        foreach (var star in stars)
            if (star is { ActiveSelf: true }) star.LocalScale = Vector3.Zero;
        // Shown only after its stars have shrunk to nothing, so they do not flash up at full size.
        container.SetActive(true);
        for (var number = 0; number < stars.Length; number++)
        {
            // Stars that are missing or switched off were not won. They are passed over without a
            // pause.
            if (stars[number] is not { ActiveSelf: true } star) continue;
            star.DoScale(sizes[number], GrowTime);
            yield return Wait.Seconds(SoundDelay);
            // On an event map the sound belongs to the first star only; elsewhere each star has
            // its own.
            if (!IsEventMap) Map.Object.audio_playOneShot(starAnim);
            else if (number == 0) Map.Object.audio_playOneShot(Map.EventCheckMarkLevelAudio);
        }

        yield return Wait.Seconds(LastPause);
    }
}
