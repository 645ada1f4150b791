using Pelloria.Engine;
using static Pelloria.Game.GirlAnimations;

namespace Pelloria.Game;

/// <summary>
/// How the confectioner goes on by herself: resting, trembling or being sad. What follows an animation is decided when
/// it ends.
/// </summary>
public sealed partial class GirlCharacter
{
    /// <summary>With fewer moves left she is afraid.</summary>
    private const int CalmingMoves = 4;

    /// <summary>Rounds of fear or sadness before she moves otherwise.</summary>
    private const int RoundsOfFear = 4;

    /// <summary>Rounds of rest until she blinks; 0 draws a new number.</summary>
    private int roundsUntilBlink = 5;

    /// <summary>Rounds of rest since she blinked last.</summary>
    private int roundsOfRest;

    /// <summary>Rounds of fear or sadness since she last moved otherwise.</summary>
    private int roundsOfFear;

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
}
