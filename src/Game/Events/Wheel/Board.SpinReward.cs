using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the moves that the player has won at the wheel fly to the counter of moves, and adds them there.
/// </summary>
public partial class Board
{
    /// <summary>Moves that the wheel has given in this level.</summary>
    private int movesOfWheel;

    /// <param name="prize">The picture that flies. Its tag says how many moves it brings. It is destroyed when it
    /// arrives.</param>
    public void SendSpinMoves(SceneObject prize) => StartRoutine(FlySpinMoves(prize));

    public IEnumerator<Wait> FlySpinMoves(SceneObject prize)
    {
        const float pause = 0.6f,
            growing = 0.25f,
            shrinking = 0.45f;
        InputController.Instance.DisableInputFor(pause + growing + shrinking);
        prize.ShowPart("Ray", true);
        // The screen is dark since the loss, and stays so until the moves are there.
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Darken();
        WindowPlanes.LiftToOrder(prize, 0);
        StartClip(BoardClips.Instance.MovesGoUp);
        yield return Wait.Seconds(pause);
        var screen = LevelScreen.Instance;
        if (prize == null || screen == null || screen.MovesText == null)
            yield break;
        prize.DoMove(screen.MovesText.Object.Position with { Z = -7.5f }, growing + shrinking).SetEase(Ease.InCubic);
        prize.DoScale(1.3f, growing).SetEase(Ease.OutSine);
        yield return Wait.Seconds(growing);
        if (prize != null)
            prize.DoScale(0.3f, shrinking).SetEase(Ease.InSine);
        yield return Wait.Seconds(shrinking);
        if (LevelScreen.Instance == null || prize == null)
            yield break;
        AddSpinMoves(prize.Tag.ToIntOrDefault(0));
        StartClip(BoardClips.Instance.MovesAdded);
        ParticleSpawner.ParticlePool.Spawn(
            "plus_one_collect",
            position: screen.MovesText.Object.Position with
            {
                Z = -8,
            }
        );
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
        TimesAndMoves.CreditMoves(moves);
        if (LevelClock.IsTimed)
            return;
        LevelScreen.Instance!.LeaveOutOfTotal(moves);
        movesOfWheel += moves;
    }
}
