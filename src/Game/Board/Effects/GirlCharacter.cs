using Pelloria.Engine;
using static Pelloria.Game.GirlAnimations;

namespace Pelloria.Game;

/// <summary>
/// The confectioner beside the board. She rests and blinks, turns to a player who waits, trembles when moves run out,
/// cheers, and is sad when they are gone. This file has what the level tells her, GirlCharacter.Moods.cs how she goes
/// on by herself.
/// </summary>
public sealed partial class GirlCharacter : Component
{
    private const float FadeTime = 0.2f;

    public static GirlCharacter? Instance;

    [Names(NameOf.Sound)]
    public string LevelCompleteSound = "",
        SadSound = "";

    public CharacterAnimation? CharacterAnimation { get; private set; }

    private GirlAnimations animations = new(figure: null);

    /// <summary>The level is won. From now on nothing else moves her.</summary>
    private bool isCheering;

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
