using Pelloria.Engine;
using static Pelloria.Game.GirlAnimations;

namespace Pelloria.Game;

/// <summary>
/// The confectioner on the level's screen. She rests and blinks, turns to a player who waits, trembles when moves run
/// out, cheers, and is sad when they are gone.
/// </summary>
public sealed class GirlCharacter : Component
{
    /// <summary>
    /// Seconds without a touch until she turns to the player. Chance adds up to <see cref="ExtraPatience"/>.
    /// </summary>
    private const float Patience = 7,
        ExtraPatience = 3;

    /// <summary>The same once the player has let go, and as the level opens.</summary>
    private const float ShortPatience = 5;

    public static GirlCharacter? Instance;

    [Names(NameOf.Sound)]
    public string LevelCompleteSound = "",
        SadSound = "";

    public CharacterAnimation? CharacterAnimation { get; private set; }

    private GirlAnimations animations = null!;
    private GirlMoods moods = null!;

    /// <summary>The level is won. From now on nothing else moves her.</summary>
    private bool isCheering;

    /// <summary>
    /// She also appears beside texts and in windows. Two of her would only puzzle, so one goes as the other comes.
    /// </summary>
    internal static void SetHidden(bool isHidden)
    {
        const float fadeTime = 0.2f;
        if (Instance != null)
            Instance.Object.GetOrAdd<GroupAlpha>().DoFade(isHidden ? 0 : 1, fadeTime);
    }

    /// <summary>She steps aside for a window that shows her.</summary>
    internal static void HideFor(SceneObject window)
    {
        if (
            window
                .GetAllInChildren<ImageView>()
                .Any(picture => picture.Sprite == "girl-sad" && picture.Object.ActiveInTree)
        )
            SetHidden(true);
    }

    // ---- What the level tells her ----

    public void OnMovesLow()
    {
        if (!animations.IsAfraid)
            moods.StartFear();
    }

    public void OnObjectiveComplete() => moods.React(Chance.Range(0, 2) == 0 ? Happy : OtherHappy);

    public void OnCombination() => moods.React(HighJump);

    /// <summary>Once a level, however many tell her.</summary>
    public void OnLevelComplete()
    {
        if (isCheering)
            return;
        isCheering = true;
        Object.PlaySound(LevelCompleteSound);
        animations.Play(animations.IsAfraid ? CheerFromFear : CheerFromRest);
        animations.Queue(CheerOn);
    }

    /// <summary>The level is lost, unless the player goes on with more moves or time.</summary>
    public void OnLevelLost()
    {
        if (moods.IsSad)
            return;
        Object.PlaySound(SadSound);
        CancelCalls(nameof(TurnToPlayer));
        moods.StartSadness();
    }

    /// <summary>The player has got more moves or time.</summary>
    public void OnLevelResumed()
    {
        SetHidden(false);
        WaitForPlayer(Patience);
        moods.EndSadness();
    }

    // ---- A player who waits ----

    public void TurnToPlayer()
    {
        if (!isCheering && moods.TryLookAtPlayer())
            WaitForPlayer(Patience);
    }

    private void OnTouch(Touch touch)
    {
        CancelCalls(nameof(TurnToPlayer));
        if (isCheering || !moods.IsCalm)
            return;
        moods.StartResting();
        WaitForPlayer(Patience);
    }

    private void OnRelease(Touch touch) => WaitForPlayer(ShortPatience);

    private void WaitForPlayer(float patience)
    {
        CancelCalls(nameof(TurnToPlayer));
        CallLater(nameof(TurnToPlayer), Chance.Range(patience, patience + ExtraPatience));
    }

    // ---- Coming and going ----

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        CharacterAnimation = Object.Get<CharacterAnimation>();
        animations = new GirlAnimations(CharacterAnimation);
        moods = new GirlMoods(animations);
        if (CharacterAnimation != null)
            CharacterAnimation.Completed += moods.OnAnimationEnded;
    }

    protected override void OnEnable()
    {
        isCheering = false;
        SetHidden(false);
        Touches.Down += OnTouch;
        Touches.Up += OnRelease;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        animations.IsLandscape = IsLandscape(OrientationDetector.Instance.CurrentOrientation);
        moods.StartResting();
        WaitForPlayer(ShortPatience);
    }

    protected override void OnDisable()
    {
        isCheering = false;
        CancelCalls(nameof(TurnToPlayer));
        Touches.Down -= OnTouch;
        Touches.Up -= OnRelease;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
    }

    protected override void OnDestroy()
    {
        if (CharacterAnimation != null)
            CharacterAnimation.Completed -= moods.OnAnimationEnded;
    }

    private void OnOrientationChanged(Orientation orientation) => animations.ChangeForm(IsLandscape(orientation));

    private static bool IsLandscape(Orientation orientation) => orientation == Orientation.Landscape;
}
