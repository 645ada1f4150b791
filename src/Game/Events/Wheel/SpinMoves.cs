using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the moves that the player has won at the wheel fly to the counter of moves, and adds them there.
/// </summary>
public sealed class SpinMoves : BoardPart
{
    /// <summary>Seconds in which the prize waits, grows on its way, and shrinks into the counter.</summary>
    private const float Pause = 0.6f,
        GrowTime = 0.25f,
        ShrinkTime = 0.45f;

    private const float GrownSize = 1.3f,
        SizeAtEnd = 0.3f;

    /// <summary>In front of all that lies on the level's screen.</summary>
    private const float PrizeDepth = -7.5f,
        BurstDepth = -8;

    /// <param name="prize">The picture that flies. It is destroyed when it arrives.</param>
    /// <param name="moves">What it brings.</param>
    public void Send(SceneObject prize, int moves) => StartRoutine(Fly(prize, moves));

    private IEnumerator<Wait> Fly(SceneObject prize, int moves)
    {
        InputController.Instance.DisableInputFor(Pause + GrowTime + ShrinkTime);
        prize.ShowPart("Ray", true);
        // The screen is dark since the loss, and stays so until the moves are there.
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Shade.Darken();
        WindowPlanes.LiftToOrder(prize, 0);
        PlaySound(BoardClips.Instance.MovesGoUp);
        yield return Wait.Seconds(Pause);

        if (IsLevelLeft())
            yield break;
        var screen = LevelScreen.Instance!;
        var counter = screen.MovesText!.Object.Position;
        prize.DoMove(counter with { Z = PrizeDepth }, GrowTime + ShrinkTime).SetEase(Ease.InCubic);
        prize.DoScale(GrownSize, GrowTime).SetEase(Ease.OutSine);
        yield return Wait.Seconds(GrowTime);
        if (IsLevelLeft())
            yield break;
        prize.DoScale(SizeAtEnd, ShrinkTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(ShrinkTime);
        if (IsLevelLeft())
            yield break;
        Add(moves);
        BurstIntoCounter(prize, screen);

        // The level may be left during each of the waits. Then nobody needs the moves.
        bool IsLevelLeft() => prize == null || LevelScreen.Instance == null;
    }

    private void BurstIntoCounter(SceneObject prize, LevelScreen screen)
    {
        const float brightenTime = 0.3f;
        PlaySound(BoardClips.Instance.MovesAdded);
        var counter = screen.MovesText!.Object.Position;
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: counter with { Z = BurstDepth });
        if (screen.DarkLayer != null)
            screen.DarkLayer.HideDarkness(brightenTime);
        Destroy(prize);
    }

    /// <summary>
    /// The player can make these moves, but reports leave them out of the moves that the level has, as they came after
    /// it was lost.
    /// </summary>
    private void Add(int moves)
    {
        Board.MoveCredit.GiveMoves(moves);
        if (Board.LevelClock.IsTimed)
            return;
        LevelScreen.Instance!.Moves.ExcludeFromTotal(moves);
        Board.MoveCounter.AddWheelMoves(moves);
    }
}
