using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's move: two neighbours change places.</summary>
public partial class GamePlay
{
    private const float SwapTime = 0.3f, SwapFlightTime = 0.2f, SwapPulseTime = 0.15f, SwapPulseBackTime = 0.1f;
    private const float DraggedScale = 1.5f, PushedScale = 0.5f;

    public const int VerticalSwipe = 1;
    public const int HorizontalSwipe = 2;

    /// <summary>Axis of the last swipe.</summary>
    public int TouchSwipeDirection;

    /// <summary>Swaps two neighbours and hands the move on once they have crossed; without a check, it ends the move.</summary>
    public IEnumerator<Wait> SwipeThisCandys(BlockManager startBlock, BlockManager endBlock, bool doCheckForMatch = true,
        bool doReswipe = true)
    {
        AdvanceHelp();
        setVarBeforeMove();
        ShowCrossing(startBlock, endBlock);
        // The grid is final from here on; the movement only shows it.
        (startBlock._Candy, endBlock._Candy) = (endBlock._Candy, startBlock._Candy);
        if (doCheckForMatch) StartClip(GamePlaySounds.instance.iceCreamDrag);
        yield return Wait.Seconds(SwapTime);

        if (doCheckForMatch && startBlock._Candy != null && endBlock._Candy != null)
            StartRoutine(CheckMatchingForSwipedBlocks([startBlock, endBlock], doReswipe));
        else
            StartRoutine(afterMove(countMove: false));
    }

    /// <summary>The dragged sweet passes in front and grows, the other one shrinks behind it.</summary>
    private void ShowCrossing(BlockManager startBlock, BlockManager endBlock)
    {
        var (dragged, pushed) = (startBlock._Candy!, endBlock._Candy!);
        dragged.Position -= new Vector3(0, 0, 0.1f);
        Pulse(dragged, DraggedScale);
        Pulse(pushed, PushedScale);
        SetObjectInBlock(dragged, endBlock, SwapFlightTime);
        SetObjectInBlock(pushed, startBlock, SwapFlightTime);
    }

    private static void Pulse(SceneObject candy, float scale)
    {
        Tween.ScaleTo(candy, new TweenArgs { X = scale, Y = scale, Time = SwapPulseTime });
        Tween.ScaleTo(candy, new TweenArgs { X = 1, Y = 1, Time = SwapPulseBackTime, Delay = SwapPulseTime });
    }

    /// <summary>Shuts the input and forgets the last move; the end-of-move step opens the input again.</summary>
    public void setVarBeforeMove()
    {
        InputController.instance.DisableInput();
        ofLastMove.Restore();
        matches = 0;
    }
}
