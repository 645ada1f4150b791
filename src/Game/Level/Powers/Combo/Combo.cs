using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The "combo" on the level's screen: for one advertising clip the player gets extra moves, and a power strikes twice
/// by itself. The very first one costs no clip. <see cref="ComboOffer"/> decides in which levels there is one.
/// </summary>
internal sealed class Combo(LevelScreen screen)
{
    /// <summary>Settings key: the level in which the player has had the free combo.</summary>
    private const string FreeComboKey = "FreePowerCombo";

    private static readonly int[] PossibleStrikes = [PowerIds.Bomb, PowerIds.Rocket, PowerIds.FillTray];

    /// <summary>The window that explains the combo.</summary>
    internal ComboHelp Help { get; } = new(screen);

    /// <summary>The player has not had the free combo yet.</summary>
    internal static bool IsFirst => !Settings.Has(FreeComboKey);

    /// <summary>
    /// The power that would strike now: the rocket hits a boss, the next one fills trays, and the bomb is of use on any
    /// board.
    /// </summary>
    internal static int NextStrike
    {
        get
        {
            var targets = Board.Instance!.PowerTargets;
            if (targets.IsUseful(PowerIds.Rocket))
                return PowerIds.Rocket;
            return targets.IsUseful(PowerIds.FillTray) ? PowerIds.FillTray : PowerIds.Bomb;
        }
    }

    // ---- The button ----

    internal void ShowButton()
    {
        var button = screen.PowerComboButton;
        if (button == null)
            return;
        button.SetActive(true);
        ShowNextStrike();
        button.ShowPart("vid", !IsFirst);
        button.ShowPart("txtFree", IsFirst);
        button.Require("Text").Require<TextView>().Text = ExtraMovesBadge.TextOf(ComboOffer.Moves);
        Help.OpenWhenFree();
    }

    /// <summary>Shows on the button which power would strike. That can change with every move.</summary>
    internal void ShowNextStrike()
    {
        if (screen.PowerComboButton is not { ActiveSelf: true } button)
            return;
        var next = NextStrike;
        foreach (var strike in PossibleStrikes)
            button.ShowPart("powers/p-" + strike.ToString(CultureInfo.InvariantCulture), strike == next);
    }

    internal void OnTap(Button button)
    {
        if (Help.IsOpen && InputController.IsInputEnabled)
            Help.Close();
        screen.RewardedClip.Request(button, AdMobController.AdPlacement.PowerCombo);
    }

    internal void Withdraw()
    {
        Help.Withdraw();
        screen.PowerComboButton.SetShown(false);
    }

    // ---- The combo itself ----

    /// <summary>Gives the moves and then strikes. The player's swaps wait until that is done.</summary>
    internal IEnumerator<Wait> Run()
    {
        var board = Board.Instance!;
        if (IsFirst)
            Settings.SetInt(FreeComboKey, UserProfile.CurrentLevel);
        LevelController.Instance!.ComboOffer.Accept();
        Analytics.Instance.LogComboPower("common");
        Analytics.Instance.LogComboPower(FewerMoves.AppliesToCurrentLevel ? "with_move_reduce" : "without_move_reduce");
        screen.PowerComboButton.SetShown(false);

        using (board.Busy.For("moves and strikes"))
        {
            yield return screen.StartRoutine(screen.MovesBadge.ShowAndCredit(ComboOffer.Moves));
            yield return screen.StartRoutine(StrikeAll(board));
        }

        screen.ClipButtons.Show();
    }

    private IEnumerator<Wait> StrikeAll(Board board)
    {
        Cell? begunTray = null;
        var strikes = FirebaseController.Instance.Config.ComboStrikes;
        for (var strike = 0; strike < strikes; strike++)
        {
            if (board == null || !board.IsUndecided)
                yield break;
            var power = NextStrike;
            if (power == PowerIds.Rocket)
            {
                yield return board.StartRoutine(board.BossRocket.Fire());
                continue;
            }

            var target = PickTarget(board, power, begunTray);
            if (target is null)
                continue;
            begunTray = power == PowerIds.FillTray ? target : null;

            if (power == PowerIds.Bomb)
                yield return screen.StartRoutine(board.CrownFlights.SendBomb(target));
            // The player may have left the level while the bomb was flying.
            if (board == null)
                yield break;
            yield return board.StartRoutine(board.PowerStrikes.StrikeAt(power, target));
        }
    }

    /// <summary>One strike may fill a tray only in part. The next one goes on with it.</summary>
    private static Cell? PickTarget(Board board, int power, Cell? begunTray)
    {
        var isTrayUnfinished = begunTray is not null && PowerEffects.IsTrayToFill(begunTray);
        return isTrayUnfinished ? begunTray : board.PowerTargets.PickAtRandom(power);
    }
}
