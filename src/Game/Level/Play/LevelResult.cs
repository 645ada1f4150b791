using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads from the end of a level to its result: after a loss the player is offered to play on, and after a win the
/// window with the stars opens.
/// </summary>
internal sealed class LevelResult(LevelController level)
{
    private const float LossBannerTime = 3,
        LossBannerDepth = -700;

    // ---- Lost ----

    internal IEnumerator<Wait> Lose(Board board, LevelScreen screen)
    {
        EndPlay(board, screen);
        // PutArmedBack would let the input open again after a moment. From now on it stays shut.
        yield return Wait.Frame;
        InputController.Instance.DisableInput();

        // The last blasts and stars are still seen. The player may leave the level meanwhile, which removes the board.
        yield return Wait.Seconds(ClosingSequence.LastBlastTime);
        if (board != null)
            yield return level.StartRoutine(board.NewStars.WaitUntilLanded());
        ShowTriumphOfBoss();
        yield return level.StartRoutine(ShowLossBanner());

        // More moves are of no use where none can be made.
        if (board != null && board.IsLostWithMovesLeft)
            screen.LoseLevel();
        else
            screen.Rescue.Open();
    }

    /// <summary>Takes powers, panels and hints from the player.</summary>
    private void EndPlay(Board board, LevelScreen screen)
    {
        if (level.ComboOffer.IsTaken && FewerMoves.AreInCurrentLevel)
            ComboOffer.CountLoss();
        board.PowerUse.PutArmedBack();
        // The last move has hidden them already. In a level against the clock there was none.
        screen.HidePanels();
        HintFinder.PauseHints();
        if (LevelScreen.IsTimed && GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescue();
    }

    private static void ShowTriumphOfBoss()
    {
        var boss = BossAnimations.Instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true })
            boss.PlayTriumph();
    }

    private static IEnumerator<Wait> ShowLossBanner()
    {
        var canvas = GameUIController.Instance.UICanvas;
        var banner = Templates.Load("Prefabs/UIScreeens/GamePlay-Failed")?.Spawn(canvas);
        if (banner != null)
        {
            banner.AnchoredPosition3 = new Vector3(0, 0, LossBannerDepth);
            banner.Position = Board.PlayCentre with { Z = banner.Position.Z };
            WindowPlanes.LiftToOrder(banner, 0);
            GameUIController.Instance.PlayPopupSound();
        }

        // If the player plays on, the boss is no longer stunned.
        if (Board.Instance != null)
            Board.Instance.BossStun.Recover();
        yield return Wait.Seconds(LossBannerTime);
        if (banner != null)
            EngineObject.Destroy(banner);
    }

    // ---- Won ----

    internal IEnumerator<Wait> Win(Board board, LevelScreen screen)
    {
        var panel = screen.PausePanel;
        if (panel is { IsOpen: true })
            panel.Close();
        screen.ShowLeagueBox(false);
        LevelGhostBox.Hide(screen);

        // As a rule the win was recorded when the celebration began. Then this only brings what was written.
        var win = level.WinRecorder.Record();
        level.WinRecorder.AddCelebration(board, win);
        // A tournament opens its next level itself.
        win.UnlocksLevel =
            !TimedEvents.Instance.IsInTournament && LevelUnlocking.AdvanceNewest(win.Level, win.EventName);
        NewestWin.Note(win);

        board.Outcome.HandOverWin();
        // The celebration's banner is still on the screen.
        while (board != null && board.Victory.IsShown)
            yield return Wait.Frame;
        screen.OnLevelComplete(win.Record);
    }
}
