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

    /// <summary>Sorting order of the button above the darkness of the help.</summary>
    private const int RaisedOrder = 60;

    /// <summary>
    /// The board has to rest so long before the help opens: praise for the last move would stand in front of it.
    /// </summary>
    private const float RestTime = 1.2f;

    private const float HelpDelay = 2;

    /// <summary>How the combo is explained, for each power that can strike.</summary>
    /// <param name="Strike">The power.</param>
    /// <param name="Banner">The part of the help with its picture.</param>
    /// <param name="Text">Id of its text. Levels against the clock have one that ends in "Seconds".</param>
    /// <param name="ShownKey">Settings key: there once the player has seen this help.</param>
    private sealed record ComboHelp(int Strike, string Banner, string Text, string ShownKey);

    private static readonly ComboHelp[] ComboHelps =
    [
        new(PowerIds.Bomb, "img-banner", "help_combo", "ShownPowerComboHelp"),
        new(PowerIds.Rocket, "img-banner-boss", "help_combo_boss", "ShownPowerComboHelpBoss"),
        new(PowerIds.FillTray, "img-banner-cube", "help_combo_cube", "ShownPowerComboHelpCube"),
    ];

    /// <summary>The button of the combo, and the help that explains it over the darkened board.</summary>
    public SceneObject? PowerComboButton,
        PowerComboHelpContainer;

    private static bool IsFirstCombo => !Settings.Has(FreeComboKey);

    private bool IsComboExplained => PowerComboHelpContainer != null && PowerComboHelpContainer.ActiveInTree;

    private void WithdrawCombo()
    {
        StopRoutine(nameof(ExplainComboWhenFree));
        ShowComboHelp(false);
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
        StopRoutine(nameof(ExplainComboWhenFree));
        StartRoutine(nameof(ExplainComboWhenFree), HelpDelay);
    }

    /// <summary>Shows on the button which power would strike. That can change with every move.</summary>
    private void ShowStrike()
    {
        if (PowerComboButton is not { ActiveSelf: true } button)
            return;
        var next = NextStrike;
        foreach (var help in ComboHelps)
            button.ShowPart("powers/p-" + help.Strike.ToString(CultureInfo.InvariantCulture), help.Strike == next);
    }

    /// <summary>
    /// Explains the combo as soon as the player has a free hand: once for each power that can strike.
    /// </summary>
    public IEnumerator<Wait> ExplainComboWhenFree(float delay)
    {
        var strike = NextStrike;
        var help = Array.Find(ComboHelps, help => help.Strike == strike)!;
        if (PowerComboHelpContainer == null || Settings.Has(help.ShownKey))
            yield break;
        yield return Wait.Seconds(delay);
        var rest = 0f;
        while (rest < RestTime)
        {
            if (Board.Instance == null || Board.Instance.IsGameOver || Board.Instance.IsWon)
                yield break;
            yield return Wait.Frame;
            rest = HasFreeHand ? rest + Stage.Current.StepTime : 0;
        }

        if (PowerComboButton == null || !PowerComboButton.ActiveInTree)
            yield break;
        Settings.SetInt(help.ShownKey, 1);
        FillComboHelp(PowerComboHelpContainer.Require("Content/box"), help);
        ShowComboHelp(true);
    }

    private static void FillComboHelp(SceneObject box, ComboHelp shown)
    {
        foreach (var help in ComboHelps)
            box.ShowPart(help.Banner, help == shown);
        box.Require("icon").Require<ImageView>().Sprite = IsTimed ? "clock" : "moves";
        box.Require("moves").Require<TextView>().Text = TextOfMoves(ComboOffer.Moves);
        var text = IsTimed ? shown.Text + "Seconds" : shown.Text;
        box.Require(shown.Banner + "/txt").Require<TextView>().SetTextById(text);
    }

    public void OnPowerComboHelpButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            ShowComboHelp(false);
    }

    public void OnPowerComboButtonClicked(Button button)
    {
        if (IsComboExplained && InputController.IsInputEnabled)
            ShowComboHelp(false);
        RequestVideoAd(button, AdMobController.AdPlacement.PowerCombo);
    }

    /// <summary>Make the level and the back key wait while the help is open.</summary>
    private IDisposable? comboHelpPause,
        comboHelpKeyBlock;

    /// <summary>
    /// Opens or closes the help. While it is open the level waits, and the button stands above the darkness.
    /// </summary>
    private void ShowComboHelp(bool shown)
    {
        const string reason = "help for moves and strikes";
        if (PowerComboHelpContainer == null || PowerComboButton == null || PowerComboHelpContainer.ActiveSelf == shown)
            return;
        PowerComboHelpContainer.SetActive(shown);
        PowerComboButton.ShowPart("hand_anim", shown);
        PowerComboButton.GetOrAdd<SortingGroup>().SortingOrder = shown ? RaisedOrder : 0;
        GirlCharacter.SetHidden(shown);
        comboHelpKeyBlock?.Dispose();
        comboHelpKeyBlock = shown ? InputController.Instance.BackKeyBlocks.For(reason) : null;
        comboHelpPause?.Dispose();
        comboHelpPause = shown ? Pauses.For(reason) : null;
    }

    // ---- The combo itself ----

    /// <summary>
    /// The power that would strike now: the rocket hits a boss, the next one fills trays, and the bomb is of use on any
    /// board.
    /// </summary>
    private static int NextStrike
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
        Analytics.Instance.LogComboPower(LevelReader.HasFewerMoves ? "with_move_reduce" : "without_move_reduce");
        Show(PowerComboButton, false);
        using var hold = board.Busy.For("moves and strikes");
        yield return StartRoutine(CreditExtraMoves(ComboOffer.Moves));

        Cell? lastTray = null;
        var strikes = FirebaseController.Instance.Config.power_combo_power_count;
        for (var strike = 0; strike < strikes; strike++)
        {
            if (board == null || board.IsWon || board.IsGameOver)
                break;
            var power = NextStrike;
            if (power == PowerIds.Rocket)
            {
                yield return board.StartRoutine(board.Boss.FireRocket());
                continue;
            }

            // A tray is filled before another one is begun.
            var isTrayUnfinished = lastTray is not null && PowerEffects.IsTray(lastTray);
            var target = isTrayUnfinished ? lastTray : board.PowerUse.PickForStrike(power);
            if (target is null)
                continue;
            var fillsTray = power == PowerIds.FillTray;
            lastTray = fillsTray ? target : null;
            if (!fillsTray)
                yield return StartRoutine(board.Crown.SendBomb(target));
            yield return level.StartRoutine(board.PowerUse.StrikeAt(power, target));
        }

        hold.Dispose();
        ShowVideoOffer();
    }
}
