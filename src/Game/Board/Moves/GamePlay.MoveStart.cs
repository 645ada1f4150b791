namespace Pelloria.Game;

/// <summary>What every move and every power begins with.</summary>
public partial class GamePlay
{
    /// <summary>Shuts the input and forgets the last move; the end-of-move step opens the input again.</summary>
    public void setVarBeforeMove()
    {
        InputController.instance.DisableInput();
        plusPowerGeneratedBlocks.Clear();
        incrementedBlocks.Clear();
        counterObjContainerFromTop.Clear();
        finishMoveCalled = isShellAdded = isTwoLayeredShellAdded = false;
        isWarmHit = isMoleAnimDone = isMoleHitStart = isBossDizzySoundPlayed = false;
        shouldShowSatisfaction = infect = true;
        TotalReducedMoleHealth = TotalAddedMoleHealth = 0;
        matches = clearedSteps = arrivals = 0;
    }
}
