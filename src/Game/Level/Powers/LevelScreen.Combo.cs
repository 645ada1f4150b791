using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the "combo" beside the board: for one clip the player gets extra moves, and a power strikes twice by itself.
/// The very first one costs no clip.
/// </summary>
public partial class LevelScreen
{
    /// <summary>Settings key: the level in which the player has had the free combo.</summary>
    private const string FreeComboKey = "FreePowerCombo";

    private static readonly int[] PossibleStrikes = [PowerIds.Bomb, PowerIds.Rocket, PowerIds.FillTray];

    private readonly ComboHelp comboHelp;

    public SceneObject? PowerComboButton;

    /// <summary>The window that explains the combo.</summary>
    public SceneObject? PowerComboHelpContainer;

    private static bool IsFirstCombo => !Settings.Has(FreeComboKey);

    private void WithdrawCombo()
    {
        comboHelp.Withdraw();
        Show(PowerComboButton, false);
    }

    private void ShowCombo()
    {
        if (PowerComboButton == null)
            return;
        ShowStrike();
        PowerComboButton.ShowPart("vid", !IsFirstCombo);
        PowerComboButton.ShowPart("txtFree", IsFirstCombo);
        PowerComboButton.Require("Text").Require<TextView>().Text = TextOfMoves(ComboOffer.Moves);
        comboHelp.OpenWhenFree();
    }

    /// <summary>Shows on the button which power would strike. That can change with every move.</summary>
    private void ShowStrike()
    {
        if (PowerComboButton is not { ActiveSelf: true } button)
            return;
        var next = NextStrike;
        foreach (var strike in PossibleStrikes)
            button.ShowPart("powers/p-" + strike.ToString(CultureInfo.InvariantCulture), strike == next);
    }

    public void OnPowerComboButtonClicked(Button button)
    {
        if (comboHelp.IsOpen && InputController.IsInputEnabled)
            comboHelp.Close();
        RequestVideoAd(button, AdMobController.AdPlacement.PowerCombo);
    }

    public void OnPowerComboHelpButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            comboHelp.Close();
    }

    // ---- The combo itself ----

    /// <summary>
    /// The power that would strike now: the rocket hits a boss, the next one fills trays, and the bomb is of use on any
    /// board.
    /// </summary>
    internal static int NextStrike
    {
        get
        {
            var powers = Board.Instance!.PowerUse;
            if (powers.IsOfUse(PowerIds.Rocket))
                return PowerIds.Rocket;
            return powers.IsOfUse(PowerIds.FillTray) ? PowerIds.FillTray : PowerIds.Bomb;
        }
    }

    /// <summary>Gives the moves and then strikes. The player's swaps wait until that is done.</summary>
    private IEnumerator<Wait> RunCombo()
    {
        var (board, level) = (Board.Instance!, LevelController.Instance!);
        if (IsFirstCombo)
            Settings.SetInt(FreeComboKey, UserProfile.CurrentLevel);
        level.Combo.Take();
        Analytics.Instance.LogComboPower("common");
        Analytics.Instance.LogComboPower(FewerMoves.AreInCurrentLevel ? "with_move_reduce" : "without_move_reduce");
        Show(PowerComboButton, false);
        using var hold = board.Busy.For("moves and strikes");
        yield return StartRoutine(CreditExtraMoves(ComboOffer.Moves));

        Cell? lastTray = null;
        var strikes = FirebaseController.Instance.Config.ComboStrikes;
        for (var strike = 0; strike < strikes; strike++)
        {
            if (board == null || board.IsWon || board.IsGameOver)
                break;
            var power = NextStrike;
            if (power == PowerIds.Rocket)
            {
                yield return board.StartRoutine(board.BossRocket.Fire());
                continue;
            }

            // A tray is filled before another one is begun.
            var isTrayUnfinished = lastTray is not null && PowerEffects.IsTray(lastTray);
            var target = isTrayUnfinished ? lastTray : board.PowerUse.PickForStrike(power);
            if (target is null)
                continue;

            lastTray = power == PowerIds.FillTray ? target : null;
            if (power == PowerIds.Bomb)
                yield return StartRoutine(board.Crown.SendBomb(target));
            yield return level.StartRoutine(board.PowerUse.StrikeAt(power, target));
        }

        hold.Dispose();
        ShowVideoOffer();
    }
}
