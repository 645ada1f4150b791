using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves won at the wheel fly to the counter.</summary>
public partial class GamePlay
{
    /// <param name="obj">The prize. Its tag says how many moves it brings; the board takes it over.</param>
    public void SpinRewardAnim(SceneObject obj) => StartRoutine(startSpinRewardAnim(obj));

    public IEnumerator<Wait> startSpinRewardAnim(SceneObject obj)
    {
        const float pause = 0.6f, growing = 0.25f, shrinking = 0.45f;
        InputController.instance.DisableInputForDelay(pause + growing + shrinking);
        obj.ShowPart("Ray", true);
        // Dark since the loss, and until the moves are there.
        if (GamePlayUI.instance != null) GamePlayUI.instance.Darken();
        StackManager.DrawAbove(obj, 0);
        StartClip(GamePlaySounds.instance.MovesGoingUpSound);
        yield return Wait.Seconds(pause);
        var screen = GamePlayUI.instance;
        if (obj == null || screen == null || screen.txtMoves == null) yield break;
        obj.DoMove(screen.txtMoves.Object.Position with { Z = -7.5f }, growing + shrinking).SetEase(Ease.InCubic);
        obj.DoScale(1.3f, growing).SetEase(Ease.OutSine);
        yield return Wait.Seconds(growing);
        if (obj != null) obj.DoScale(0.3f, shrinking).SetEase(Ease.InSine);
        yield return Wait.Seconds(shrinking);
        if (GamePlayUI.instance == null || obj == null) yield break;
        CreditSpin(obj.Tag.TryParseInt(0));
        StartClip(GamePlaySounds.instance.MovesAddAnimationSound);
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: screen.txtMoves.Object.Position with { Z = -8 });
        if (screen.BlackBG != null) screen.BlackBG.FadeOutAlpha(0.3f, 0, DestroyBlackBg: false);
        Destroy(obj);
    }

    /// <summary>Won at the wheel in this level.</summary>
    private int movesOfWheel;

    /// <summary>The prize follows a level that was lost: it counts as moves left, not as moves of the level.</summary>
    private void CreditSpin(int moves)
    {
        var screen = GamePlayUI.instance!;
        TimesAndMoves.CreditMoves(moves);
        if (LevelClock.IsTimed) return;
        screen.totalMoves -= moves;
        movesOfWheel += moves;
    }
}
