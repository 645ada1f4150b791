using Pelloria.Engine;
using static Pelloria.Game.GirlAnimations;

namespace Pelloria.Game;

/// <summary>
/// The confectioner beside the board. She rests and blinks, turns to a player who waits, trembles when moves run out,
/// cheers, and is sad when they are gone. What follows an animation is decided when it ends.
/// </summary>
public sealed class GirlCharacter : Component
{
    /// <summary>With fewer moves left she is afraid.</summary>
    private const int CalmingMoves = 4;

    /// <summary>Rounds of fear or sadness before she moves otherwise.</summary>
    private const int RoundsOfFear = 4;

    private const float FadeTime = 0.2f;

    public static GirlCharacter? Instance;

    [Names(NameOf.Sound)]
    public string LevelCompleteSound = "",
        SadSound = "";

    public CharacterAnimation? CharacterAnimation { get; private set; }

    private GirlAnimations animations = new(figure: null);

    /// <summary>Rounds of rest until she blinks; 0 draws a new number.</summary>
    private int roundsUntilBlink = 5;

    /// <summary>Rounds of rest since she blinked last.</summary>
    private int roundsOfRest;

    /// <summary>Rounds of fear or sadness since she last moved otherwise.</summary>
    private int roundsOfFear;

    /// <summary>The level is won. From now on nothing else moves her.</summary>
    private bool isCheering;

    private static bool HasReasonForFear
    {
        get
        {
            // Against the clock there are no moves to worry about.
            if (LevelScreen.Instance == null || LevelScreen.IsTimed)
                return false;
            return LevelScreen.Instance!.MovesLeft < CalmingMoves;
        }
    }

    /// <summary>
    /// She also appears beside texts and in windows. Two of her would only puzzle, so one goes as the other comes.
    /// </summary>
    internal static void SetHidden(bool isHidden)
    {
        if (Instance != null)
            Instance.Object.GetOrAdd<GroupAlpha>().DoFade(isHidden ? 0 : 1, FadeTime);
    }

    /// <summary>She steps aside for a window that shows her.</summary>
    internal static void HideFor(SceneObject window)
    {
        if (window.GetAllBelow<ImageView>().Any(picture => picture.Sprite == "girl-sad" && picture.Object.ActiveInTree))
            SetHidden(true);
    }

    // ---- What the level tells her ----

    public void StartAfraidAnimation()
    {
        if (animations.IsAfraid)
            return;
        roundsOfFear = 0;
        animations.Play(GetAfraid);
        animations.Queue(Tremble);
    }

    public void OnObjectiveComplete() => React(Chance.Range(0, 2) == 0 ? Happy : OtherHappy);

    public void OnCombination() => React(HighJump);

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

    /// <summary>The moves or the time are used up.</summary>
    public void OnRescue()
    {
        if (animations.Playing is BecomeSad or Sad or BlinkInSadness)
            return;
        Object.PlaySound(SadSound);
        roundsOfFear = 0;
        CancelCalls(nameof(TurnToPlayer));
        animations.Play(BecomeSad);
        animations.Queue(Sad);
    }

    public void OnRescueComplete()
    {
        SetHidden(false);
        roundsOfFear = roundsOfRest = 0;
        WaitForPlayer(7);
        animations.Play(BecomeGladAgain);
        animations.Queue(Breathe);
    }

    /// <summary>Plays an animation, and then goes on resting or trembling.</summary>
    private void React(string animation)
    {
        animations.Play(animation);
        if (!HasReasonForFear)
        {
            roundsOfRest = 0;
            animations.Queue(Breathe);
            return;
        }

        roundsOfFear = 0;
        animations.Queue(GetAfraid, loop: false);
        animations.Queue(Tremble);
    }

    // ---- What follows an animation ----

    /// <summary>Called after each round of an animation, also of one that goes on.</summary>
    private void OnAnimationCompleted(TrackEntry ended)
    {
        switch (PlainName(ended.Name))
        {
            case Breathe:
                BlinkAtRestSometimes();
                break;
            case BlinkAtRest or LookAtPlayer or LookAround:
                StartResting();
                break;
            case Tremble or LookAtPlayerInFear when !HasReasonForFear:
                StartResting();
                break;
            case Tremble:
                BlinkInFearSometimes();
                break;
            case BlinkInFear:
                animations.Play(LookAtPlayerInFear);
                break;
            case LookAtPlayerInFear:
                roundsOfFear = 0;
                animations.Play(Tremble, loop: true);
                break;
            case Sad:
                BlinkInSadnessSometimes();
                break;
            case LookAtPlayerInSadness:
                animations.Play(Sad, loop: true);
                break;
        }
    }

    private void StartResting()
    {
        roundsOfRest = 0;
        animations.Play(Breathe, loop: true);
    }

    private void BlinkAtRestSometimes()
    {
        if (roundsUntilBlink == 0)
            roundsUntilBlink = Chance.Range(5, 8);
        roundsOfRest++;
        if (roundsOfRest < roundsUntilBlink)
            return;
        roundsUntilBlink = roundsOfRest = 0;
        animations.Play(BlinkAtRest);
    }

    private void BlinkInFearSometimes()
    {
        roundsOfFear++;
        if (roundsOfFear < RoundsOfFear)
            return;
        roundsOfFear = 0;
        animations.Play(BlinkInFear);
    }

    private void BlinkInSadnessSometimes()
    {
        roundsOfFear++;
        if (roundsOfFear < RoundsOfFear)
            return;
        roundsOfFear = 0;
        animations.Play(BlinkInSadness);
        animations.Queue(Sad);
    }

    // ---- A player who waits ----

    public void TurnToPlayer()
    {
        if (isCheering)
            return;
        switch (animations.Playing)
        {
            case Breathe or BlinkAtRest or LookAtPlayer or BecomeGladAgain:
                animations.Play(Chance.Range(0, 2) == 0 ? LookAtPlayer : LookAround);
                break;
            case Sad or BlinkInSadness or LookAtPlayerInSadness:
                roundsOfFear = 0;
                animations.Play(LookAtPlayerInSadness);
                break;
            default:
                return;
        }

        WaitForPlayer(7);
    }

    private void OnTouch(Touch touch)
    {
        CancelCalls(nameof(TurnToPlayer));
        var isCalm = animations.Playing is Breathe or BlinkAtRest or LookAtPlayer or LookAround or BecomeGladAgain;
        if (isCheering || !isCalm)
            return;
        StartResting();
        WaitForPlayer(7);
    }

    private void OnRelease(Touch touch) => WaitForPlayer(5);

    /// <param name="atLeast">Seconds without a touch until she turns to the player; chance adds up to three.</param>
    private void WaitForPlayer(float atLeast)
    {
        CancelCalls(nameof(TurnToPlayer));
        CallLater(nameof(TurnToPlayer), Chance.Range(atLeast, atLeast + 3));
    }

    // ---- Coming and going ----

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        CharacterAnimation = Object.Get<CharacterAnimation>();
        animations = new GirlAnimations(CharacterAnimation);
        if (CharacterAnimation != null)
            CharacterAnimation.Completed += OnAnimationCompleted;
    }

    protected override void OnEnable()
    {
        isCheering = false;
        SetHidden(false);
        Touches.Down += OnTouch;
        Touches.Up += OnRelease;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        animations.IsWide = IsWide(OrientationDetector.Instance.CurrentOrientation);
        StartResting();
        WaitForPlayer(5);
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
            CharacterAnimation.Completed -= OnAnimationCompleted;
    }

    private void OnOrientationChanged(int orientation) => animations.ChangeForm(IsWide(orientation));

    private static bool IsWide(int orientation) => orientation == OrientationDetector.LandscapeLeft;
}
