using Pelloria.Engine;
using static Pelloria.Game.GirlAnimations;

namespace Pelloria.Game;

/// <summary>
/// The confectioner rests, is afraid or sad, and goes on so by herself: what follows an animation is decided when it
/// ends.
/// </summary>
internal sealed class GirlMoods(GirlAnimations animations)
{
    /// <summary>Rounds of fear or sadness before she does something else.</summary>
    private const int RoundsUntilChange = 4;

    private readonly GirlBlinking blinking = new();

    /// <summary>Rounds of fear or sadness since she last did something else.</summary>
    private int worriedRounds;

    private static bool HasReasonForFear
    {
        get
        {
            // Against the clock there are no moves to worry about.
            var screen = LevelScreen.Instance;
            return screen != null && !LevelScreen.IsTimed && screen.MovesLeft <= LevelScreen.MovesForFear;
        }
    }

    /// <summary>She rests, or looks around. A touch of the player's may end that.</summary>
    internal bool IsCalm =>
        animations.Playing is Breathe or BlinkAtRest or LookAtPlayer or LookAround or BecomeGladAgain;

    internal bool IsSad => animations.Playing is BecomeSad or Sad or BlinkInSadness;

    // ---- A mood begins ----

    internal void StartResting()
    {
        blinking.Reset();
        animations.Play(Breathe, loop: true);
    }

    internal void StartFear()
    {
        worriedRounds = 0;
        animations.Play(GetAfraid);
        animations.Queue(Tremble);
    }

    internal void StartSadness()
    {
        worriedRounds = 0;
        animations.Play(BecomeSad);
        animations.Queue(Sad);
    }

    internal void EndSadness()
    {
        worriedRounds = 0;
        blinking.Reset();
        animations.Play(BecomeGladAgain);
        animations.Queue(Breathe);
    }

    /// <summary>Plays an animation, and then goes on resting or trembling.</summary>
    internal void React(string animation)
    {
        animations.Play(animation);
        if (!HasReasonForFear)
        {
            blinking.Reset();
            animations.Queue(Breathe);
            return;
        }

        worriedRounds = 0;
        animations.Queue(GetAfraid, loop: false);
        animations.Queue(Tremble);
    }

    /// <summary>She looks at a player who waits, or around.</summary>
    /// <returns>False if she is busy with something else.</returns>
    internal bool TryLookAtPlayer()
    {
        switch (animations.Playing)
        {
            case Breathe or BlinkAtRest or LookAtPlayer or BecomeGladAgain:
                animations.Play(Chance.Range(0, 2) == 0 ? LookAtPlayer : LookAround);
                return true;
            case Sad or BlinkInSadness or LookAtPlayerInSadness:
                worriedRounds = 0;
                animations.Play(LookAtPlayerInSadness);
                return true;
            default:
                return false;
        }
    }

    // ---- What follows an animation ----

    /// <summary>Called after each round of an animation, also of one that goes on.</summary>
    internal void OnAnimationEnded(TrackEntry ended)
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
                worriedRounds = 0;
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

    private void BlinkAtRestSometimes()
    {
        if (blinking.CountRound())
            animations.Play(BlinkAtRest);
    }

    private void BlinkInFearSometimes()
    {
        if (CountRoundOfWorry())
            animations.Play(BlinkInFear);
    }

    private void BlinkInSadnessSometimes()
    {
        if (!CountRoundOfWorry())
            return;
        animations.Play(BlinkInSadness);
        animations.Queue(Sad);
    }

    /// <summary>Counts a round of fear or sadness.</summary>
    /// <returns>Whether it was the last one before she does something else.</returns>
    private bool CountRoundOfWorry()
    {
        worriedRounds = (worriedRounds + 1) % RoundsUntilChange;
        return worriedRounds == 0;
    }
}
