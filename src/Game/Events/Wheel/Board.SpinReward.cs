using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the moves that the player has won at the wheel fly to the counter of moves, and adds them there.
/// </summary>
public partial class Board
{
    /// <summary>Seconds in which the prize flies: it waits, grows on its way, and shrinks into the counter.</summary>
    private const float SpinPrizePause = 0.6f,
        SpinPrizeGrowing = 0.25f,
        SpinPrizeShrinking = 0.45f;

    /// <param name="prize">The picture that flies. It is destroyed when it arrives.</param>
    /// <param name="moves">What it brings.</param>
    public void SendSpinMoves(SceneObject prize, int moves) => StartRoutine(FlySpinMoves(prize, moves));

    private IEnumerator<Wait> FlySpinMoves(SceneObject prize, int moves)
    {
        const float prizeDepth = -7.5f;
        InputController.Instance.DisableInputFor(SpinPrizePause + SpinPrizeGrowing + SpinPrizeShrinking);
        prize.ShowPart("Ray", true);
        // The screen is dark since the loss, and stays so until the moves are there.
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Darken();
        WindowPlanes.LiftToOrder(prize, 0);
        StartClip(BoardClips.Instance.MovesGoUp);
        yield return Wait.Seconds(SpinPrizePause);

        // The level may be left during each of the waits.
        var screen = LevelScreen.Instance;
        if (prize == null || screen == null || screen.MovesText == null)
            yield break;
        var counter = screen.MovesText.Object.Position;
        prize.DoMove(counter with { Z = prizeDepth }, SpinPrizeGrowing + SpinPrizeShrinking).SetEase(Ease.InCubic);
        prize.DoScale(1.3f, SpinPrizeGrowing).SetEase(Ease.OutSine);
        yield return Wait.Seconds(SpinPrizeGrowing);
        if (prize != null)
            prize.DoScale(0.3f, SpinPrizeShrinking).SetEase(Ease.InSine);
        yield return Wait.Seconds(SpinPrizeShrinking);
        if (LevelScreen.Instance != null && prize != null)
        {
            AddSpinMoves(moves);
            BurstIntoCounter(prize, screen);
        }
    }

    private void BurstIntoCounter(SceneObject prize, LevelScreen screen)
    {
        StartClip(BoardClips.Instance.MovesAdded);
        var counter = screen.MovesText!.Object.Position;
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: counter with { Z = -8 });
        if (screen.DarkLayer != null)
            screen.DarkLayer.FadeOutAlpha(0.3f);
        Destroy(prize);
    }

    /// <summary>
    /// The player can make these moves, but reports leave them out of the moves that the level has, as they came after
    /// it was lost.
    /// </summary>
    private void AddSpinMoves(int moves)
    {
        ExtraMoves.Credit(moves);
        if (LevelClock.IsTimed)
            return;
        LevelScreen.Instance!.LeaveOutOfTotal(moves);
        MoveCounter.NoteMovesOfWheel(moves);
    }
}
