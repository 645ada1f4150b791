using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves won at the wheel fly to the counter.</summary>
public partial class Board
{
    /// <param name="prize">The prize. Its tag says how many moves it brings; the board takes it over.</param>
    public void SendSpinMoves(SceneObject prize) => StartRoutine(FlySpinMoves(prize));

    public IEnumerator<Wait> FlySpinMoves(SceneObject prize)
    {
        const float pause = 0.6f, growing = 0.25f, shrinking = 0.45f;
        InputController.Instance.DisableInputFor(pause + growing + shrinking);
        prize.ShowPart("Ray", true);
        // Dark since the loss, and until the moves are there.
        if (LevelScreen.Instance != null) LevelScreen.Instance.Darken();
        ScreenStack.DrawAbove(prize, 0);
        StartClip(BoardClips.Instance.MovesGoUp);
        yield return Wait.Seconds(pause);
        var screen = LevelScreen.Instance;
        if (prize == null || screen == null || screen.MovesText == null) yield break;
        prize.DoMove(screen.MovesText.Object.Position with { Z = -7.5f }, growing + shrinking).SetEase(Ease.InCubic);
        prize.DoScale(1.3f, growing).SetEase(Ease.OutSine);
        yield return Wait.Seconds(growing);
        if (prize != null) prize.DoScale(0.3f, shrinking).SetEase(Ease.InSine);
        yield return Wait.Seconds(shrinking);
        if (LevelScreen.Instance == null || prize == null) yield break;
        CreditSpin(prize.Tag.ToIntOrDefault(0));
        StartClip(BoardClips.Instance.MovesAdded);
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: screen.MovesText.Object.Position with { Z = -8 });
        if (screen.DarkLayer != null) screen.DarkLayer.FadeOutAlpha(0.3f, 0, destroys: false);
        Destroy(prize);
    }

    /// <summary>Won at the wheel in this level.</summary>
    private int movesOfWheel;

    /// <summary>The prize follows a level that was lost: it counts as moves left, not as moves of the level.</summary>
    private void CreditSpin(int moves)
    {
        var screen = LevelScreen.Instance!;
        TimesAndMoves.CreditMoves(moves);
        if (LevelClock.IsTimed) return;
        screen.LeaveOutOfTotal(moves);
        movesOfWheel += moves;
    }
}
