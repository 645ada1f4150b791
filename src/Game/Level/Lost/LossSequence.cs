using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player sees when a level is lost: the last blasts, the boss who triumphs, and a banner. Then comes the
/// offer to play on, if more moves would help.
/// </summary>
internal sealed class LossSequence(LevelController level)
{
    /// <summary>Seconds until the banner is removed. In GamePlay-Failed.tpl it leaves after 2.5.</summary>
    internal const float BannerTime = 3;

    private const float BannerDepth = -700;

    internal IEnumerator<Wait> Run(Board board, LevelScreen screen)
    {
        if (level.ComboOffer.IsAccepted && FewerMoves.AppliesToCurrentLevel)
            ComboOffer.CountLoss();
        EndPlay(board, screen);
        // Putting an armed power back lets the input open again after a moment. From now on it stays shut.
        yield return Wait.Frame;
        InputController.Instance.DisableInput();

        // The last blasts and stars are still seen. If the player leaves the level meanwhile, all of this ends with it.
        if (!HasWaitedForBoss(board, screen))
            yield return Wait.Seconds(ClosingSequence.LastBlastTime);
        yield return level.StartRoutine(board.NewStars.WaitUntilLanded());
        // If the player plays on, the boss is no longer stunned.
        board.BossStun.Recover();

        ShowBossTriumph();
        yield return level.StartRoutine(ShowBanner());

        // More moves would not help if none can be made, or a monster has escaped.
        if (board.IsBeyondRescue)
            screen.Loss.Lose();
        else
            screen.Rescue.Open();
    }

    /// <summary>
    /// After the last move against a boss, the board has waited for the sweets that fly at him
    /// (<see cref="MoveCounter"/>). The last blasts are over by then.
    /// </summary>
    private static bool HasWaitedForBoss(Board board, LevelScreen screen) =>
        !LevelScreen.IsTimed && screen.MovesLeft < 1 && board.Goals.IsOpen(Objective.BossHealth);

    /// <summary>Takes powers, panels and hints from the player.</summary>
    private static void EndPlay(Board board, LevelScreen screen)
    {
        board.PowerUse.Disarm();
        // If the moves have run out, the last one has hidden them already.
        screen.HidePanels();
        HintFinder.PauseHints();
        if (LevelScreen.IsTimed && GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnLevelLost();
    }

    private static void ShowBossTriumph()
    {
        var boss = BossAnimations.Instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true })
            boss.PlayTriumph();
    }

    private static IEnumerator<Wait> ShowBanner()
    {
        var canvas = GameUIController.Instance.UICanvas;
        var banner = Templates.Load("Prefabs/UIScreeens/GamePlay-Failed")?.Spawn(canvas);
        if (banner != null)
        {
            banner.AnchoredPosition3 = new Vector3(0, 0, BannerDepth);
            banner.Position = Board.PlayCentre with { Z = banner.Position.Z };
            WindowPlanes.LiftToOrder(banner, 0);
            GameUIController.Instance.PlayPopupSound();
        }

        yield return Wait.Seconds(BannerTime);
        if (banner != null)
            EngineObject.Destroy(banner);
    }
}
