using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Looks in every frame whether the level has ended. After a loss the player is offered to play on; after a win the
/// result opens. The end is only noticed while the input is open, so whoever shuts the input has to open it again.
/// </summary>
public partial class LevelController
{
    /// <summary>Settings key: how often the player has played on after a loss, in all levels.</summary>
    internal const string RescuesKey = "TotalRescueCount";

    private const float LossBannerTime = 3,
        LossBannerDepth = -700;

    protected override void OnFrame()
    {
        var board = Board.Instance;
        if (HasEnded || board == null || !InputController.IsInputEnabled)
            return;
        // A level that was won stays won, even if its last moves meet what would lose it.
        var isLost = board.IsGameOver && !board.IsWinSettled;
        var isWon = board.ClosingSequence.IsOver;
        if (!isLost && !isWon)
            return;
        if (LevelScreen.Instance is not { } screen || !screen.RunsLevels)
            return;
        // A window that the player has just opened over the board is answered first: the result would leave it behind.
        if (LevelScreen.IsCovered)
            return;
        HasEnded = true;
        StartRoutine(isLost ? Lose(board, screen) : Win(board, screen));
    }

    private IEnumerator<Wait> Lose(Board board, LevelScreen screen)
    {
        if (Combo.IsTaken && FewerMoves.AreInCurrentLevel)
            ComboOffer.CountLoss();
        board.PowerUse.PutArmedBack();
        // The last move has hidden them already. In a level against the clock there was none.
        screen.HidePanels();
        HintFinder.PauseHints();
        if (LevelScreen.IsTimed && GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescue();

        yield return Wait.Frame;
        InputController.Instance.DisableInput();
        yield return Wait.Seconds(ClosingSequence.LastBlastTime);
        if (board != null)
            yield return StartRoutine(board.NewStars.WaitUntilLanded());

        var boss = BossAnimations.Instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true })
            boss.PlayTriumph();
        yield return StartRoutine(ShowLossBanner());

        // More moves are of no use where none can be made.
        if (board != null && board.IsLostWithMovesLeft)
            screen.OnLevelFail();
        else
            screen.Rescue.Open();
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

        if (Board.Instance != null)
            Board.Instance.BossStun.Recover();
        yield return Wait.Seconds(LossBannerTime);
        if (banner != null)
            Destroy(banner);
    }

    private IEnumerator<Wait> Win(Board board, LevelScreen screen)
    {
        var panel = screen.PausePanel;
        if (panel is { IsOpen: true })
            panel.Close();
        screen.ShowLeagueBox(false);
        screen.ShowGhostBox(false);

        var win = WinRecorder.Record();
        WinRecorder.AddCelebration(board, win);
        // A tournament opens its next level itself.
        win.UnlocksLevel =
            !TournamentManager.Instance.IsInTournament && LevelUnlocking.AdvanceNewest(win.Level, win.EventName);
        WonWindow.TellOf(win);

        board.Outcome.HandOverWin();
        while (board != null && board.Victory.IsShown)
            yield return Wait.Frame;
        screen.OnLevelComplete(win.Record);
    }
}
