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

    /// <summary>
    /// How the combo is explained, by the power that strikes: picture, text, and the settings key that says it has been
    /// shown.
    /// </summary>
    private static readonly (int Strike, string Banner, string Text, string ShownKey)[] ComboHelps =
    [
        (PowerIds.Bomb, "img-banner", "help_combo", "ShownPowerComboHelp"),
        (PowerIds.Rocket, "img-banner-boss", "help_combo_boss", "ShownPowerComboHelpBoss"),
        (PowerIds.FillTray, "img-banner-cube", "help_combo_cube", "ShownPowerComboHelpCube"),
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
        StartRoutine(nameof(ExplainComboWhenFree), 2f);
    }

    /// <summary>Shows on the button which power would strike. That can change with every move.</summary>
    private void ShowStrike()
    {
        if (PowerComboButton is not { ActiveSelf: true } button)
            return;
        var shown = StrikeOfLevel;
        foreach (var (strike, _, _, _) in ComboHelps)
            button.ShowPart("powers/p-" + strike.ToString(CultureInfo.InvariantCulture), strike == shown);
    }

    /// <summary>
    /// Explains the combo as soon as the player has a free hand: once for each power that can strike.
    /// </summary>
    public IEnumerator<Wait> ExplainComboWhenFree(float delay)
    {
        var explained = StrikeOfLevel;
        var (_, banner, text, key) = Array.Find(ComboHelps, help => help.Strike == explained);
        if (PowerComboHelpContainer == null || Settings.Has(key))
            yield break;
        yield return Wait.Seconds(delay);
        var rest = 0f;
        while (rest < RestTime)
        {
            if (Board.Instance == null || Board.Instance!.IsGameOver || Board.Instance.IsWon)
                yield break;
            yield return Wait.Frame;
            rest = HasFreeHand ? rest + Stage.Current.StepTime : 0;
        }

        if (PowerComboButton == null || !PowerComboButton.ActiveInTree)
            yield break;
        Settings.SetInt(key, 1);
        var box = PowerComboHelpContainer!.Require("Content/box");
        foreach (var help in ComboHelps)
            box.ShowPart(help.Banner, help.Banner == banner);
        box.Require("icon").Require<ImageView>().Sprite = IsTimed ? "clock" : "moves";
        box.Require("moves").Require<TextView>().Text = TextOfMoves(ComboOffer.Moves);
        box.Require(banner + "/txt").Require<TextView>().SetTextById(IsTimed ? text + "Seconds" : text);
        ShowComboHelp(true);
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

    private IDisposable? comboHelp,
        comboBackKeyBlock;

    /// <summary>
    /// Opens or closes the help. While it is open the level waits, and the button stands above the darkness.
    /// </summary>
    private void ShowComboHelp(bool shown)
    {
        if (PowerComboHelpContainer == null || PowerComboButton == null || PowerComboHelpContainer.ActiveSelf == shown)
            return;
        PowerComboHelpContainer.SetActive(shown);
        PowerComboButton.ShowPart("hand_anim", shown);
        PowerComboButton.GetOrAdd<SortingGroup>().SortingOrder = shown ? RaisedOrder : 0;
        GirlCharacter.SetHidden(shown);
        comboBackKeyBlock?.Dispose();
        comboBackKeyBlock = shown ? InputController.Instance.BackKeyBlocks.For("help for moves and strikes") : null;
        comboHelp?.Dispose();
        comboHelp = shown ? Pauses.For("help for moves and strikes") : null;
    }

    /// <summary>
    /// The power that would strike now: the rocket hits a boss, the next one fills trays, and the bomb is of use on any
    /// board.
    /// </summary>
    private static int StrikeOfLevel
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
        // The tray that the last strike has hit. It is filled before another one is begun.
        Cell? tray = null;
        for (var strike = 0; strike < FirebaseController.Instance.Config.ComboStrikes; strike++)
        {
            if (board == null || board.IsWon || board.IsGameOver)
                break;
            var power = StrikeOfLevel;
            if (power == PowerIds.Rocket)
            {
                yield return board.StartRoutine(board.Boss.FireRocket());
                continue;
            }

            var cell = tray is not null && PowerEffects.IsTray(tray) ? tray : board.PowerUse.PickForStrike(power);
            if (cell is null)
                continue;
            tray = power == PowerIds.FillTray ? cell : null;
            if (tray is null)
                yield return StartRoutine(board.Crown.SendBomb(cell));
            yield return level.StartRoutine(board.PowerUse.StrikeAt(power, cell));
        }

        hold.Dispose();
        ShowVideoOffer();
    }
}
