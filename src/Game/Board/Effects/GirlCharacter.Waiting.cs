using Pelloria.Engine;
using static Pelloria.Game.GirlAnimations;

namespace Pelloria.Game;

/// <summary>The confectioner turns to a player who has not touched the screen for some seconds.</summary>
public sealed partial class GirlCharacter
{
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
}
